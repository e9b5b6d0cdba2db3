#pragma once

#include <string>
#include <typeinfo>

// Returns the name of a type as people write it, for messages: "MailMediator", "story::StoryDirector".
std::string readableName(const std::type_info& type);
// Returns the readable form of the compiler's own name for a type or function.
std::string readableName(const char* mangled);
