/*
 * Queues the callback and sends its id with a request for the server's time.
 */
#include "framework/requests/APIGetTimeOnline.h"

void APIGetTimeOnline::Request(Callback cb, int timeOut) {
  GetRequest(addQueueCallback(std::move(cb)), ApiManager::ServerUrl("/event/get-utc"), timeOut);
}
