#pragma once
// What templates can use: every component class with its base class, its own fields with their defaults, its methods.
#include <string>

std::string ListClasses();
