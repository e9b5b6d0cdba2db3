#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

// All that a story file may say. The reader, the checks and `qel-story --words` go by these tables.
namespace story::Vocabulary {

struct Argument {
  std::string_view name, type;
  bool isRequired = false;
};

struct Entry {
  std::string_view name;
  // "name:type" for each; "!" after the type when it is needed. A type with "|" lists the choices.
  std::string_view arguments;
  // Those that may go without their names, in order.
  std::string_view bare;
  // The lines that may stand below it.
  std::string_view records;
  // Of a record: the argument of its step that it becomes; "[]" after it when that is a list of them.
  std::string_view becomes;
  bool hasNode = false;

  std::vector<Argument> getArguments() const;
};

struct Query {
  std::string_view name;
  size_t arguments;
};

// A node that every scene has.
struct RuntimeNode {
  std::string_view id, type;
};

// Nothing when there is none of that name.
const Entry* findStep(std::string_view verb);
const Entry* findNodeType(std::string_view type);
const Entry* findRecord(std::string_view name);
const Query* findQuery(std::string_view name);

std::span<const RuntimeNode> getRuntimeNodes();
// What a line may begin with.
std::vector<std::string> getFirstWords();
std::vector<std::string> getQueryNames();
std::string describe();

}  // namespace story::Vocabulary
