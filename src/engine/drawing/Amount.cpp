/*
 * Reads and writes an Amount as a number, a pair or a curve, telling the forms apart by the shape
 * of the JSON.
 */
#include "engine/drawing/Amount.h"

#include <nlohmann/json.hpp>

namespace engine {

namespace {
class AmountValue final : public detail::TypedValue<Amount> {
  void read(void* value, const Json& json, Reader& reader) const override {
    Amount amount;
    // A curve of two keys is an array of two as well, so the first entry decides: [3, 6] is a
    // pair, [[0, 0], [1, 5]] a curve.
    if (json.is_array() && json.size() == 2 && json[0].is_number()) {
      amount = {static_cast<float>(detail::readNumber(json[0])), static_cast<float>(detail::readNumber(json[1]))};
    } else if (json.is_array()) {
      valueType<Curve>().read(&amount.curve, json, reader);
    } else {
      amount = static_cast<float>(detail::readNumber(json));
    }
    *static_cast<Amount*>(value) = amount;
  }
  void write(const void* value, Json& json) const override {
    const Amount& amount = *static_cast<const Amount*>(value);
    if (amount.isCurve()) {
      valueType<Curve>().write(&amount.curve, json);
    } else if (amount.isOneNumber()) {
      // A pair of equal numbers ends up here, so [3, 3] is written as 3.
      detail::writeFloat(json, amount.low);
    } else {
      json = Json::array({amount.low, amount.high});
    }
  }
};
}

template <>
const ValueType& valueType<Amount>() {
  static const AmountValue type;
  return type;
}

}
