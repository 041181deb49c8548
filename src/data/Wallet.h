#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "records/DataResource.h"

// How the player pays for things with what he holds. A price is one resource or several.
//
//   Wallet::Pay(Wallet::Gems(300), LogServer::UnlockSkin, [&] { hub->UnlockSkin(tank, skin); });
namespace Wallet {

DataResource Gems(int amount);
DataResource Gold(int amount);

bool CanPay(const DataResource& price);
bool CanPay(const std::vector<DataResource>& price);

// Runs `grant`, takes the price under the reason `where`, saves both together and refreshes the screens. False when
// nothing was bought: the player is short, which a toast tells him, or he has paid in this very frame already, so that
// this is a second finger on a button that showed what was before.
bool Pay(const DataResource& price, std::string_view where, const std::function<void()>& grant);
bool Pay(const std::vector<DataResource>& price, std::string_view where, const std::function<void()>& grant);

}
