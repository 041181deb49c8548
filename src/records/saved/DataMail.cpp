/*
 * Registers the mail flags and the list of used codes.
 */
#include "records/saved/DataMail.h"

DESCRIBE(DataMail, void, id, isClaim, isRead)
DESCRIBE(DataGiftCode, void, listGiftCodeReceive)
