/*
 * Checks gift codes against a cached list and the server, and remembers which ones the player has
 * received. RequestGiftCode refreshes the list, and VerificationGiftCode accepts only codes found
 * in it. The caller then records the code with ReceiveGiftCode, because verification itself stores
 * no receipt. Received codes have a file of their own and are also part of the account, so a sync
 * replaces them.
 */
#include "quests/mail/GiftCodeManager.h"

#include "data/account/AccountPart.h"
#include "data/ListenToSync.h"
#include "engine/Owned.h"
#include "engine/Text.h"
#include "framework/MGTime.h"
#include "framework/requests/ListApi.h"
#include "framework/store/LoadOrNew.h"
#include "records/saved/DataOther.h"
#include "records/saved/DataUser.h"
#include "sdk/app/PrefsBase.h"

DESCRIBE(GiftCodeManager, engine::Component)

namespace {

// The counterpart of OnSynchData: this puts the received codes into the account, that one takes
// them out.
const AccountPart GiftCodes([](DataOther& account) { account.giftCode = GiftCodeManager::Instance()->dataGiftCode; });

constexpr char FILE_CACHE_GIFT_CODE[] = "gc324236234.kl";
constexpr char FILE_DATA_GIFT_CODE[] = "d6823gc36234.gc";
constexpr char LastTimeRequestGiftCode[] = "last_time_request_giftcode";
constexpr std::int64_t TimeSpanRequestGiftCode = MGTime::Day;
constexpr std::size_t MostCodes = 10'000;

struct API_RequestGiftCode : ListApi<API_RequestGiftCode, DB_GiftCode> {
  static constexpr char Path[] = "/gift-code/list?";
};

// 1: the player may have it; 0: the server refuses it; -1: there was no answer.
struct API_VerificationGiftCode : SingleTonApi<API_VerificationGiftCode, int> {
  void RequestData(Callback cb, const std::string& code, int timeOut) {
    std::string query = ApiManager::PlayerQuery();
    // The code is encoded because it may contain characters such as & that would split the query.
    // PlayerQuery must contain "&verApp=", or insert throws.
    query.insert(query.find("&verApp="), "&code=" + engine::percentEncode(code));
    PostRequest(addQueueCallback(std::move(cb)), ApiManager::ServerUrl("/gift-code/verification?") + query, {},
                timeOut);
  }
  int FailureValue() const override { return -1; }
};

}

// Both files are loaded before the sync is listened to, so dataGiftCode is set before the other
// methods use it.
void GiftCodeManager::onCreated() {
  Singleton::onCreated();
  LoadCacheGiftCode();
  LoadDataGiftCode();
  ListenToSync(this, &GiftCodeManager::OnSynchData, "CheckErr SynchData GiftCode = {0}");
}

void GiftCodeManager::RequestGiftCode(std::function<void()> cb) {
  // Lets the code below call cb without a check, as calling an empty std::function throws.
  if (!cb) cb = [] {};
  if (MGTime::IsRecent(PrefsBase::getTime(LastTimeRequestGiftCode), TimeSpanRequestGiftCode)) return cb();
  const auto onAnswer = [this, cb](const API_RequestGiftCode::List& codes) {
    if (codes) {
      MergeEntries(listGiftCode, *codes, &DB_GiftCode::code, MostCodes);
      SaveCacheGiftCode();
      // The time is set only after an answer with codes, so a failed request can be repeated at
      // once instead of a day later.
      PrefsBase::setTime(LastTimeRequestGiftCode, MGTime::GetUtcTime());
    }
    cb();
  };
  API_RequestGiftCode::Instance().RequestData(engine::owned(this, onAnswer), ApiManager::TimeOut);
}

void GiftCodeManager::VerificationGiftCode(const std::string& code, std::function<void(const DB_GiftCode*)> cb) {
  const auto known = std::ranges::find(listGiftCode, code, &DB_GiftCode::code);
  // Received and unlisted codes are turned down without asking the server.
  if (dataGiftCode->HasRecceiveGiftCode(code) || known == listGiftCode.end()) return cb(nullptr);
  // The entry is copied because the list may change before the answer comes, which would leave the
  // iterator dangling.
  const auto onAnswer = [this, cb, entry = *known](int answer) {
    // Only a refusal removes the code. Without an answer (-1) it stays listed and can be tried
    // again.
    if (answer == 0) std::erase_if(listGiftCode, [&](const DB_GiftCode& other) { return other.code == entry.code; });
    // Asks again whether it was received, since that may have happened while the request was under
    // way. The pointer is to the lambda's own copy, so cb must not keep it.
    cb(answer == 1 && !dataGiftCode->HasRecceiveGiftCode(entry.code) ? &entry : nullptr);
  };
  API_VerificationGiftCode::Instance().RequestData(engine::owned(this, onAnswer), code, ApiManager::TimeOut);
}

void GiftCodeManager::ReceiveGiftCode(const std::string& code) {
  dataGiftCode->AddGiftCodeReceive(code);
  SaveDataGiftCode();
}

void GiftCodeManager::LoadCacheGiftCode() {
  using Codes = decltype(listGiftCode);
  // A cache that can't be loaded leaves an empty list.
  listGiftCode = SaveLoadUtil::LoadDispensable<Codes>(FILE_CACHE_GIFT_CODE).value_or(Codes());
}
void GiftCodeManager::LoadDataGiftCode() {
  dataGiftCode = LoadOrNew<DataGiftCode>(FILE_DATA_GIFT_CODE);
}

void GiftCodeManager::SaveCacheGiftCode() const {
  SaveLoadUtil::SaveData(listGiftCode, FILE_CACHE_GIFT_CODE);
}
void GiftCodeManager::SaveDataGiftCode() const {
  SaveLoadUtil::SaveData(*dataGiftCode, FILE_DATA_GIFT_CODE);
}

// The account's codes take the place of the local ones and aren't merged with them. Saving at once
// keeps the file in step.
void GiftCodeManager::OnSynchData(DataUser& newData) {
  dataGiftCode = OrNew(newData.OtherData->giftCode);
  SaveDataGiftCode();
}
