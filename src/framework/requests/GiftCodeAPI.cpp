/*
 * Queues the callback and posts an empty form to an empty address, so the caller is answered on
 * the usual path.
 */
#include "framework/requests/GiftCodeAPI.h"

DESCRIBE(GiftCodeRewardOb, void, amount, type)
DESCRIBE(GiftCodeOb, void, message, rewards, status)

void GiftCodeAPI::check(const std::string&, Callback cb) {
  PostRequest(addQueueCallback(std::move(cb)), "", engine::HttpBody::form(""), 0);
}
