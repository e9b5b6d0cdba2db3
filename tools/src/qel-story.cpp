// A writer's tool for the stories in data/stories/ (docs/stories.md). Run it in the project's folder.
#include <cstdio>
#include <ctime>

#include "engine/files/Files.h"
#include "engine/stage/Stage.h"
#include "foundation/Signature.h"
#include "story/boxes/StoryTexts.h"
#include "story/script/Sandbox.h"
#include "story/script/StoryFiles.h"
#include "story/tools/StoryCheck.h"
#include "story/tools/StoryCount.h"

namespace {

constexpr const char* kStoryHelp =
    R"(NAMES is a story's name; "*" stands for anything, and commas part several: 'ch9_*,FS_test1'

  --check NAMES     mistakes, names that lead nowhere, words that don't fit
  --count NAMES     steps, lines and acts, and who speaks how often and in what order
  --read NAMES      the words alone, as a play
  --texts NAMES     each text with its file and key, for translators (tools/translations)
  --list [NAMES]    the names
  --words           all nodes, steps and conditions, with their arguments
  --keys            a new pair of keys for signing
  --sign KEY FILE PATH
                    prints the file, signed with the secret key in the file KEY for download as PATH
)";

// A string_view need not end with a zero, so its length is passed along as the precision.
void print(std::string_view text) { std::printf("%.*s\n", static_cast<int>(text.size()), text.data()); }

// Returns 1, so that a caller can print a problem and end with the exit code in one statement.
int fail(const std::string& problem) { return std::fprintf(stderr, "%s\n", problem.c_str()), 1; }

// Follows the steps in the order of visitSteps. Each prints its condition, then the texts of the
// node it plays, then its own lines, then the options it offers.
void printPlay(const story::StoryScript& script) {
  const story::StoryTexts texts(Value::map({{"words", script.words}}));
  // Both arguments are keys or names to look up, not words to print. The speaker and the colon are
  // left out if the name is empty, as for the texts of a played node.
  const auto say = [&](const Value& name, const Value& key) {
    print("  " + (name.text().empty() ? "" : texts.getSpeaker(name.text()) + ": ") + texts.get(key.text()));
  };
  print(script.name);
  script.visitSteps([&](const story::Step& step) {
    // A condition with "equals" shows that text. Without one there are no words to show, so the
    // query itself is printed.
    if (step.condition)
      print(" if " + (step.condition->equals ? texts.get(*step.condition->equals) : step.condition->query));
    for (const Value& node : script.stage["children"].items())
      if (step.verb == "play" && node["id"].text() == step.node)
        for (const Value& key : node["texts"].items()) say({}, key);
    // A line is either a map with its own speaker and text, or a plain key that belongs to the
    // speaker of the whole step.
    const Value lines = story::toLines(step.args["content"]);
    for (const Value& line : lines.items())
      line.isMap() ? say(line["name"], line["text"]) : say(step.args["name"], line);
    // The step's "option" is the name of a library in the script, and the library lists the keys
    // of the choices.
    for (const Value& option : script.libraries[step.args["option"].text()].items())
      print("  - " + texts.get(option.text()));
  });
}

// Prints a line for each text: file, key and words between tabs. Words with a tab or a line break ("\n" in a story)
// would tear the line, but no story has any.
void printTexts(const story::StoryScript& script) {
  for (const auto& [key, words] : script.words.entries())
    print(script.file + "\t" + std::string(key) + "\t" + words.asText());
}

// Runs one command over all stories that match and gathers the problems, so that one unreadable
// story doesn't keep the others from being handled. Returns 1 if there was a problem, whatever the
// command.
int forEachStory(std::string_view command, std::string_view patterns) {
  story::Sandbox sandbox;
  story::StoryCheck checker;
  std::vector<std::string> names = sandbox.getNames(patterns), problems;
  // Patterns that match nothing are tried as a name themselves. A mistyped name thus reaches
  // read(), which can explain what is wrong, instead of ending as an empty run without problems.
  if (names.empty()) names.emplace_back(patterns);
  // These problems belong to no single story, so they are asked for once, before the loop.
  if (command == "--check") problems = sandbox.getRegisterProblems();
  for (const std::string& name : names) {
    std::string problem;
    const Ref<story::StoryScript> script = sandbox.read(name, problem);
    if (!script)
      problems.push_back(problem);
    else if (command == "--list")
      print(name);
    else if (command == "--count")
      print(name + ": " + story::StoryCount(*script).describe());
    else if (command == "--read")
      printPlay(*script);
    else if (command == "--texts")
      printTexts(*script);
    else
      for (std::string& found : checker.check(*script)) problems.push_back(std::move(found));
  }
  // Problems go to stderr after all stories are done, which keeps the output of --texts or --count
  // clear of them when it is sent to a file.
  for (const std::string& problem : problems) fail(problem);
  if (command == "--check") std::printf("%zu stories, %zu problems\n", names.size(), problems.size());
  return problems.empty() ? 0 : 1;
}

int signFile(const std::string& keyFile, const std::string& file, const std::string& path) {
  const std::optional<std::string> key = story::StoryFiles::read(keyFile), text = story::StoryFiles::read(file);
  // Only the first line of the key file is the key. The output of --keys starts with the secret
  // key and explains it below, so it can be kept whole as that file. Without a line break, find()
  // gives npos and the whole file is taken.
  const std::string signedText =
      key && text ? story::StoryFiles::sign(*text, path, std::time(nullptr), key->substr(0, key->find('\n'))) : "";
  if (signedText.empty()) return fail("Can't sign " + file + " with the key in " + keyFile);
  // Written byte for byte and not with print(), which would add a line break to the signed text.
  return std::fwrite(signedText.data(), 1, signedText.size(), stdout) == signedText.size() ? 0 : 1;
}

}  // namespace

int main(int count, char** arguments) {
  const std::string_view command = count > 1 ? arguments[1] : "";
  // The commands up to --keys work without a stage, so they are handled before it is opened.
  if (command == "--words") return print(story::Vocabulary::describe()), 0;
  if (command == "--sign" && count == 5) return signFile(arguments[2], arguments[3], arguments[4]);
  if (command == "--keys") {
    const SigningKeys keys = makeSigningKeys();
    return print(keys.secretKey +
                 "\nThat line is the secret key. \"storyPublicKey\" of the package: " + keys.publicKey),
           0;
  }
  const bool takesNames = command == "--check" || command == "--count" || command == "--read" || command == "--texts" ||
                          command == "--list";
  if (!takesNames || (count < 3 && command != "--list"))
    return std::fputs(kStoryHelp, stdout), command == "--help" ? 0 : 2;
  // Several arguments become one pattern: "--check a b" is the same as "--check a,b". This also
  // helps when the shell has already replaced a "*" by names. Only --list may come without names
  // and then means all.
  std::string patterns = count > 2 ? arguments[2] : "*";
  for (int i = 3; i < count; ++i) patterns.append(",").append(arguments[i]);
  Stage::open({StageBack::kNone});
  // The result is kept so that the stage closes after forEachStory has released its sandbox and
  // scripts.
  const int result = forEachStory(command, patterns);
  Stage::close();
  return result;
}
