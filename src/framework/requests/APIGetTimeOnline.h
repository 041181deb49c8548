#pragma once

#include "framework/requests/SingleTonApi.h"

// The server's clock in Unix milliseconds; -1 after a failure.
class APIGetTimeOnline : public SingleTonApi<APIGetTimeOnline, std::int64_t> {
 public:
  void Request(Callback cb, int timeOut);

 protected:
  std::int64_t FailureValue() const override { return -1; }
};
