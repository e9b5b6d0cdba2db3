#pragma once

#include <string>
#include <typeinfo>

// As people write it: "MailMediator", "story::StoryDirector". For messages.
std::string readableName(const std::type_info& type);
// From the compiler's own name of a type or function.
std::string readableName(const char* mangled);
