#pragma once

#include "engine/Json.h"
#include "framework/requests/ApiManager.h"
#include "framework/Singleton.h"

// One kind of request. Answers find their caller by a number that the request carries. An answer that is refused leaves
// one line in the log, without anything that the server said.
class BaseApi {
 public:
  virtual ~BaseApi() = default;

  void GetRequest(std::int64_t idRequest, std::string url, int timeout);
  void PostRequest(std::int64_t idRequest, std::string url, engine::HttpBody body, int timeout);

 protected:
  static std::int64_t Now();
  // Reads an answer, and gives the reason if it must be refused.
  static std::string Refusal(const engine::HttpAnswer& answer, void* value, const engine::ValueType& type);
  // Works where the answer arrives, because a long one takes more than a frame. So it may only touch what it gives.
  virtual engine::Http::Reader Reading(std::int64_t idRequest, std::string address) = 0;

 private:
  void Send(engine::HttpRequest request, std::int64_t idRequest);
};

// Base of each kind: T is the kind itself, TObj what the server answers. A caller hears exactly once, either the answer
// or the kind's value for a failure.
//
//   void API_RequestMail::RequestData(Callback cb, int timeOut) {
//     GetRequest(addQueueCallback(std::move(cb)), ApiManager::ServerUrl("/mail/list?") + ApiManager::PlayerQuery(),
//                timeOut);
//   }
template <class T, class TObj>
class SingleTonApi : public BaseApi, public SingletonObj<T> {
 public:
  using Callback = std::function<void(TObj)>;

  // Returns the id that the request must carry: the clock's milliseconds, or the next free number.
  std::int64_t addQueueCallback(Callback callBack) {
    if (!callBack) return Now();
    idCurrMax = std::max(Now(), idCurrMax + 1);
    callBacks[idCurrMax] = std::move(callBack);
    return idCurrMax;
  }

  virtual void onLoadOk(std::int64_t idRequest, TObj data) { Answer(idRequest, std::move(data)); }
  void onLoadErr(std::int64_t idRequest, const std::string& err) {
    engine::Log::warning("No answer from " + err);
    Answer(idRequest, FailureValue());
  }

 protected:
  virtual TObj FailureValue() const { return {}; }

  // The callback is removed before it is called, so that an error inside it can't make it run twice.
  void Answer(std::int64_t idRequest, TObj value) {
    const auto waiting = callBacks.extract(idRequest);
    if (!waiting.empty()) waiting.mapped()(std::move(value));
  }

  engine::Http::Reader Reading(std::int64_t idRequest, std::string address) override {
    return [this, idRequest, address = std::move(address)](const engine::HttpAnswer& answer) -> std::function<void()> {
      const auto data = std::make_shared<TObj>();
      const std::string refusal = Refusal(answer, data.get(), engine::valueType<TObj>());
      if (!refusal.empty()) return [=, this] { onLoadErr(idRequest, address + ": " + refusal); };
      return [=, this] { onLoadOk(idRequest, std::move(*data)); };
    };
  }

 private:
  std::int64_t idCurrMax = -1;
  std::map<std::int64_t, Callback> callBacks;
};

// How player-versus-player requests are answered.
template <class T>
struct DataWrapper {
  int status = 0;
  T data{};

  static const engine::TypeInfo& typeInfo() {
    static const engine::TypeInfo info = engine::TypeBuilder<DataWrapper>::build("DataWrapper");
    return info;
  }
  static void describe(engine::TypeBuilder<DataWrapper>& type) {
    type.template add<&DataWrapper::status>("status");
    type.template add<&DataWrapper::data>("data");
  }
};
