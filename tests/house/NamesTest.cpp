#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <map>
#include <regex>
#include <string>

namespace {

struct TopLevelName {
  bool isNamespace;
  std::string side, place;
};

// Finds two classes with one name. Game and server are one program, in which the linker would take one of the two
// classes for both, without a warning.
class TopLevelNames {
 public:
  void read(const std::filesystem::path& path, const std::string& side) {
    static const std::regex kDefinition(R"(^(class|struct|union|enum class|enum|namespace) (\w+)( final)? (\{|: ))");
    std::ifstream file(path);
    std::string line;
    std::smatch match;
    for (int number = 1, depth = 0; std::getline(file, line); ++number) {
      if (line.empty() || line[0] == ' ') continue;
      // This only declares an enumeration.
      if (line.ends_with(';') && line.find('{') == line.npos) continue;
      if (line.starts_with("namespace ") && onlyAnnounces(file)) continue;
      if (depth == 0 && std::regex_search(line, match, kDefinition))
        add(match[2], {match[1] == "namespace", side, path.string() + ":" + std::to_string(number)});
      depth += line.starts_with("namespace ") && line.ends_with("{");
      depth -= depth > 0 && (line.starts_with("}  // namespace"));
    }
  }

 private:
  // True if the namespace that has just been opened holds nothing but forward declarations.
  static bool onlyAnnounces(std::ifstream& file) {
    static const std::regex kAnnouncement(R"((class|struct) \w+;)");
    const auto start = file.tellg();
    std::string line;
    while (std::getline(file, line) && std::regex_match(line, kAnnouncement)) {
    }
    file.seekg(start);
    return line.starts_with('}');
  }

  void add(const std::string& name, const TopLevelName& found) {
    auto [first, isNew] = _names.emplace(name, found);
    const bool isReopened = found.isNamespace && first->second.isNamespace && found.side == first->second.side;
    if (!isNew && !isReopened)
      ADD_FAILURE() << name << " is defined in " << first->second.place << " and in " << found.place
                    << "; rename one of them";
  }

  std::map<std::string, TopLevelName> _names;
};

// Returns the part of the program that a file belongs to. Each feature is a part of its own, and doesn't add to another
// one's namespace.
std::string sideOf(const std::string& path) {
  constexpr std::string_view kFeatures = "src/qel/gameplay/";
  const size_t afterGroup = path.starts_with(kFeatures) ? path.find('/', kFeatures.size()) + 1 : 0;
  return path.substr(0, path.find('/', afterGroup));
}

}  // namespace

TEST(Names, NoTwoTopLevelClassesOrNamespacesShareOne) {
  TopLevelNames names;
  for (const char* folder : {"src", "server"})
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
      if (entry.path().extension() == ".h" || entry.path().extension() == ".cpp")
        names.read(entry.path(), sideOf(entry.path().generic_string()));
}
