/*
 * Describes packs and their groups field by field, for generic reading and writing.
 */
#include "shop/packs/AbsIAPManager.h"

DESCRIBE(GroupPackData, void, sku, oldPriceSku, xValue, saleValue, gifts)
DESCRIBE(PackData, void, name, des, icon, bg, type, position, priority, maxNumOfPurchases, showTime, templateDir,
         groupData)
