#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

// The steps, nodes, records and conditions that a story file may use. The reader, the checks and `qel-story --words`
// use these tables. A record is a line below a step that gives it a whole group of arguments, such as a `message` below
// `speak`.
namespace story::Vocabulary {

struct Argument {
  std::string_view name, type;
  bool isRequired = false;
};

struct Entry {
  std::string_view name;
  // "name:type" for each argument, with "!" behind if it is required. A type with "|" lists the choices.
  std::string_view arguments;
  // The arguments that may be given without their names, in this order.
  std::string_view bare;
  // The names of the records that may stand below the line, separated by spaces.
  std::string_view records;
  // For a record: the step's argument that it sets. "[]" behind it means that there may be several, which become a
  // list.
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

// These return null if there is nothing with that name.
const Entry* findStep(std::string_view verb);
const Entry* findNodeType(std::string_view type);
const Entry* findRecord(std::string_view name);
const Query* findQuery(std::string_view name);

std::span<const RuntimeNode> getRuntimeNodes();
// Returns the words with which steps and nodes begin, without those of records.
std::vector<std::string> getFirstWords();
std::vector<std::string> getQueryNames();
std::string describe();

}  // namespace story::Vocabulary
