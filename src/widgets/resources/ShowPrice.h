#pragma once

#include "engine/Handle.h"
#include "records/DataResource.h"

namespace engine {
class Label;
}

// Writes what something costs, in light red for a player who is short of it.
void ShowPrice(const engine::Ref<engine::Label>& label, const DataResource& price);
