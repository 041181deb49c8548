#pragma once

#include <map>
#include <vector>

#include "engine/Log.h"
#include "engine/Text.h"
#include "records/enums/Events.h"

// Looks up the row of an event in an authored list. Of two rows for one event the first counts, and the first look-up
// tells of the second with the complaint, whose {0} is the event.
template <class Row>
class ByEvent {
 public:
  const Row* Find(const std::vector<Row>& rows, EEventName event, std::string_view complaint) {
    if (places.empty()) Index(rows, complaint);
    const auto found = places.find(event);
    return found == places.end() ? nullptr : &rows.at(found->second);
  }

 private:
  void Index(const std::vector<Row>& rows, std::string_view complaint) {
    for (std::size_t i = 0; i < rows.size(); ++i) {
      if (!places.emplace(rows[i].eventLevel, i).second)
        engine::Log::error(engine::format(complaint, engine::nameOf(rows[i].eventLevel)));
    }
  }

  std::map<EEventName, std::size_t> places;
};
