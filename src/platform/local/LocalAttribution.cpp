/*
 * Writes events as lines of name=value pairs to attribution.log, which is opened, and emptied, by
 * the first event of a run. Ad revenue is put into words and takes the same path.
 */
#include "platform/local/LocalAttribution.h"

#include "engine/Files.h"

namespace engine {

void LocalAttribution::send(std::string_view event, const NamedTexts& parameters) {
  if (!file_.is_open()) file_.open(Files::folder() / "attribution.log");
  file_ << event;
  for (const auto& [name, value] : parameters) file_ << ' ' << name << '=' << value;
  file_ << std::endl;
}

void LocalAttribution::sendRevenue(const AdRevenue& revenue, const NamedTexts& parameters) {
  send(format("ad revenue {0} {1} from {2} through {3}", revenue.amount, revenue.currency, revenue.network,
              revenue.mediation),
       parameters);
}

}
