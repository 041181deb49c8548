#pragma once

#include <string_view>

#include "records/DataResource.h"

class UIBase;

// The purchase of a small popup: the goods are shown and the popup closes. A player who is short is taken to the shop.
void BuyOrVisitShop(UIBase& popup, const DataResource& price, std::string_view where, const DataResource& goods);
