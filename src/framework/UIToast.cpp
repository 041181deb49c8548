/*
 * Registers the toast screen, which describes no fields beyond UIBase.
 */
#include "framework/UIToast.h"

DESCRIBE(UIToast, UIBase)
