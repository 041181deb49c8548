/*
 * Lists the fields of mails and gift codes, gifts included.
 */
#include "records/tables/DB_Mail.h"

DESCRIBE(DB_Mail, void, id, idIconLeft, desLeft, title, des, gifts)
DESCRIBE(DB_GiftCode, void, code, gifts)
