/*
 * Collects facts about a Linux computer once, in the constructor, from uname, sysconf, /proc, /sys
 * and the environment. Network reach and free memory change, so they are asked afresh at each
 * call. A fact that can't be found mostly stays empty or zero, though the model and the clock rate
 * have a second source.
 */
#include "platform/local/LocalDevice.h"

#include <ifaddrs.h>
#include <net/if.h>
#include <SDL.h>
#include <sys/utsname.h>
#include <unistd.h>

#include <fstream>
#include <thread>

#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "platform/Http.h"

namespace engine {
namespace {

std::string firstLine(const char* file) {
  std::string line;
  std::getline(std::ifstream(file) >> std::ws, line);
  return line;
}

int megabytes(int pages) {
  // Pages times bytes a page, shifted by 20 bits: 4194304 pages of 4096 bytes are 16384 megabytes.
  return static_cast<int>(sysconf(pages) * sysconf(_SC_PAGESIZE) >> 20);
}

// The value behind "name   : value" in the processor's description.
std::string processorLine(std::string_view name) {
  std::ifstream file("/proc/cpuinfo");
  for (std::string line; std::getline(file, line);) {
    if (line.starts_with(name) && line.find(": ") != line.npos) return line.substr(line.find(": ") + 2);
  }
  return {};
}

int megahertz() {
  // A missing file gives an empty line, which atoi turns into 0, and so the processor's
  // description is asked instead.
  if (const int kilohertz = std::atoi(firstLine("/sys/devices/system/cpu/cpu0/cpufreq/cpuinfo_max_freq").c_str())) {
    return kilohertz / 1000;
  }
  // atoi stops at the point, so "2400.000" gives 2400. This is the current rate, not the highest.
  return std::atoi(processorLine("cpu MHz").c_str());
}

// "vi_VN.UTF-8" is Vietnamese in Vietnam; "C" says nothing.
void readLocale(std::string& language, std::string& country) {
  std::string_view locale;
  for (const auto* name : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
    const auto* value = std::getenv(name);
    // The first variable that isn't empty wins, in the order of precedence that POSIX gives them.
    if (value && locale.empty()) locale = value;
  }
  // Cutting off the encoding first makes "C.UTF-8" count as "C" below.
  locale = locale.substr(0, locale.find_first_of(".@"));
  const auto line = locale.find('_');
  if (locale == "C" || locale == "POSIX") return;
  language = locale.substr(0, line);
  if (line != locale.npos) country = locale.substr(line + 1);
}

std::string storedId() {
  const std::string file = "device-id";
  try {
    if (const auto id = Files::read(file, [](const std::string& content) { return content.size() == 36; })) return *id;
    const auto id = newId();
    Files::keep(file, id);
    return id;
  } catch (const FileError& error) {
    Log::error(error.what());
    // An id that can't be kept serves for this run only.
    return newId();
  }
}

}

LocalDevice::LocalDevice() {
  utsname system{};
  uname(&system);
  facts.model = firstLine("/sys/class/dmi/id/product_name");
  if (facts.model.empty()) facts.model = system.machine;
  facts.name = system.nodename;
  facts.processor = processorLine("model name");
  facts.cores = static_cast<int>(std::thread::hardware_concurrency());
  facts.megahertz = megahertz();
  facts.memory = megabytes(_SC_PHYS_PAGES);
  readLocale(facts.language, facts.country);
  facts.advertisingId = facts.id = storedId();
}

Device::Reach LocalDevice::reach() const {
  ifaddrs* all = nullptr;
  if (getifaddrs(&all) != 0) return Reach::Nothing;
  auto reach = Reach::Nothing;
  for (const auto* one = all; one; one = one->ifa_next) {
    const bool works = (one->ifa_flags & IFF_RUNNING) && !(one->ifa_flags & IFF_LOOPBACK);
    // An interface may have no address at all, so the pointer is checked before its family is
    // read.
    if (!works || !one->ifa_addr || (one->ifa_addr->sa_family != AF_INET && one->ifa_addr->sa_family != AF_INET6)) {
      continue;
    }
    // Linux names mobile broadband interfaces with "ww", such as wwan0.
    const bool mobile = std::string_view(one->ifa_name).starts_with("ww");
    // The greater value in the order of Reach wins, whichever interface is listed first.
    reach = std::max(reach, mobile ? Reach::Carrier : Reach::LocalNetwork);
  }
  freeifaddrs(all);
  return reach;
}

int LocalDevice::freeMemory() const {
  return megabytes(_SC_AVPHYS_PAGES);
}

// A computer has no store's app, and a browser could only show an error for a host that is no more than a placeholder.
bool LocalDevice::open(const std::string& link) {
  // SDL returns 0 on success.
  return link.starts_with("http") && !isPlaceholder(link) && SDL_OpenURL(link.c_str()) == 0;
}

}
