// A plain way through a drawing's elements.
#pragma once
#include <libxml/tree.h>

#include <functional>
#include <string>
#include <vector>

namespace xml {
inline const xmlChar* text(const char* letters) {
  return reinterpret_cast<const xmlChar*>(letters);
}

inline bool has(xmlNode* node, const char* attribute) {
  return xmlHasProp(node, text(attribute)) != nullptr;
}

// A missing attribute gives the same "" as an empty one; has() tells them apart. libxml allocates
// the value, so it is copied and then freed.
inline std::string get(xmlNode* node, const char* attribute) {
  xmlChar* value = xmlGetProp(node, text(attribute));
  std::string copy = value ? reinterpret_cast<char*>(value) : "";
  xmlFree(value);
  return copy;
}

inline void set(xmlNode* node, const char* attribute, const std::string& value) {
  xmlSetProp(node, text(attribute), text(value.c_str()));
}

inline std::vector<xmlNode*> children(xmlNode* node) {
  std::vector<xmlNode*> found;
  for (xmlNode* child = node->children; child; child = child->next)
    if (child->type == XML_ELEMENT_NODE) found.push_back(child);
  return found;
}

inline bool is(xmlNode* node, const char* name) {
  return xmlStrEqual(node->name, text(name));
}

// Parents come before their children. These are listed only after look() returns, so elements it
// adds below the node are visited too, but it must not free the node itself.
inline void visit(xmlNode* node, const std::function<void(xmlNode*)>& look) {
  look(node);
  for (xmlNode* child : children(node)) visit(child, look);
}
}
