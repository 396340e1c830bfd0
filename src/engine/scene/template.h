#pragma once
// A parsed object file; docs/templates.md tells its form. It holds a tree of objects that never runs:
// making an object is copying that tree.
#include <string>
#include <string_view>

#include "engine/data/record.h"
#include "engine/scene/copy.h"
#include "engine/scene/scene.h"

class Template {
 public:
  // What is damaged is logged with the template's name and the place, and left out. None when nothing is usable.
  static TemplateRef Parse(std::string_view text, std::string_view name);
  static TemplateRef Read(const Json& json, std::string_view name);

  const Object& Top() const { return *m_tree.front(); }
  Json Write() const { return Write(Top()); }
  static Json Write(const Object& top);  // also of running objects; nested templates are written out in full

 private:
  class Reader;
  class Writer;
  ObjectTree m_tree;
};
