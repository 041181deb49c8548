#pragma once

#include <string>

struct DataTypeResource;

// What a resource is called in the player's language. Its text has the key "res_gold_0" for the resource "gold_0";
// one without a text, such as a tank or a drone, has a proper name that is the same in every language.
std::string ResName(const DataTypeResource& type);
