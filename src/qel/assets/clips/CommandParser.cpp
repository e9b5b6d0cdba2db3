/*
 * Turns the text of frame scripts into commands and runs them on clips. A `Reader` eats the text
 * from the front and builds nested values, while a logger collects errors and warnings. The whole
 * script is read before the first command runs, so an error in a later block also holds back the
 * earlier ones. Clips with frame scripts enabled look up each command by name in one shared table.
 */
#include "qel/assets/clips/CommandParser.h"

#include <charconv>
#include <map>
#include <stdexcept>

#include "engine/anim/Clip.h"
#include "foundation/Log.h"
#include "host/App.h"

namespace {

bool isLetter(char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z'); }
bool isDigit(char c) { return c >= '0' && c <= '9'; }

// `_text` is what is still unread. Nothing is thrown here: `expect` logs, and the callers stop
// when `isSuccess()` turns false. One mistake can log twice on the way out: `{a: m={k 1}}` misses
// first "=" and then "}".
class Reader {
 public:
  Reader(std::string_view text, CmdParserLogger& logger) : _text(text), _logger(logger) {}

  // The texts of errors must stay as they are: tools and people know them.
  std::vector<FrameCommand> readScript() {
    std::vector<FrameCommand> commands;
    while (take('{')) {
      FrameCommand command{std::string(readIdentifier())};
      if (command.cmd.empty()) expect(false, "COMMAND");
      if (_logger.isSuccess() && take(':')) readPairs(command.params);
      if (!_logger.isSuccess()) return {};
      commands.push_back(std::move(command));
      if (!take('}')) break;
    }
    return commands;
  }

 private:
  // If only blanks are left, the search returns `npos`. The size then limits the cut, since
  // `remove_prefix` must not go past the end.
  void skipBlanks() { _text.remove_prefix(std::min(_text.find_first_not_of(" \t\n\r\v\f"), _text.size())); }
  std::string_view takeFirst(size_t length) {
    std::string_view taken = _text.substr(0, length);
    _text.remove_prefix(length);
    return taken;
  }
  bool take(char mark) {
    skipBlanks();
    if (!_text.starts_with(mark)) return false;
    _text.remove_prefix(1);
    return true;
  }
  void skipCommas() {
    while (take(',')) {
    }
  }
  bool expect(bool isThere, std::string_view what) {
    if (!isThere) _logger.error(StringFormat("\"{}\" expected.", what));
    return isThere;
  }

  std::string_view readIdentifier() {
    skipBlanks();
    size_t length = 0;
    while (length < _text.size() &&
           (isLetter(_text[length]) || (length > 0 && (isDigit(_text[length]) || _text[length] == '_'))))
      ++length;
    return takeFirst(length);
  }

  void readPairs(Value& map) {
    skipCommas();
    for (std::string_view key = readIdentifier(); !key.empty(); key = readIdentifier()) {
      if (!expect(take('='), "=")) return;
      Value value = readValue();
      if (map.has(key)) _logger.warning(StringFormat("key `{}` aready exists. Overrided.", key));
      // A later value replaces an earlier one, and a key with nothing after its "=" is erased:
      // `id=3, id=` leaves no `id`.
      if (value)
        map.set(key, std::move(value));
      else
        map.erase(key);
      if (!_logger.isSuccess()) return;
      skipCommas();
    }
  }

  void readItems(Value& list) {
    skipCommas();
    while (Value value = readValue()) {
      list.add(std::move(value));
      if (!_logger.isSuccess()) return;
      skipCommas();
    }
  }

  // Returns `Value()` if no value begins here.
  Value readValue() {
    if (take('{')) {
      Value map = Value::map();
      readPairs(map);
      expect(take('}'), "}");
      return map;
    }
    if (take('[')) {
      Value list = Value::list();
      readItems(list);
      expect(take(']'), "]");
      return list;
    }
    // `take` has skipped the blanks, even though its marks were missing, so a number or text must
    // begin right here.
    Value number = readNumber();
    return number ? number : readText();
  }

  // A number ends with a digit: of "5." only the 5 is read.
  Value readNumber() {
    // `length` looks ahead while `end` stays just behind the last digit, so a lone sign or point
    // takes nothing. Of "1e3" only the 1 is read.
    size_t length = _text.starts_with('+') || _text.starts_with('-') ? 1 : 0, end = 0;
    bool hasPoint = false;
    for (; length < _text.size(); ++length) {
      if (isDigit(_text[length]))
        end = length + 1;
      else if (_text[length] == '.' && !hasPoint)
        hasPoint = true;
      else
        break;
    }
    if (end == 0) return {};
    std::string_view number = takeFirst(end);
    // `from_chars` accepts a minus but no plus.
    if (number.starts_with('+')) number.remove_prefix(1);
    double value = 0;
    std::from_chars(number.data(), number.data() + number.size(), value);
    // "3" becomes an integer, "3.0" doesn't. Below 1e15 a double holds whole numbers exactly, so
    // the cast loses nothing.
    return number.find('.') == std::string_view::npos && std::abs(value) < 1e15 ? Value(static_cast<int64_t>(value))
                                                                                : Value(value);
  }

  Value readText() {
    if (!_text.starts_with('"') && !_text.starts_with('\'')) return {};
    // Only the same kind of quote ends the text, so `"it's"` is one text, and there are no
    // escapes. For `"Go"`, `end` is 3: four characters are taken and the middle two returned.
    size_t end = _text.find(_text[0], 1);
    if (end == std::string_view::npos) return {};
    return takeFirst(end + 1).substr(1, end - 1);
  }

  std::string_view _text;
  CmdParserLogger& _logger;
};

void appendList(std::string& text, std::string_view title, const std::vector<std::string>& messages) {
  if (messages.empty()) return;
  text += StringFormat("\n{}: ", title);
  for (size_t i = 0; i < messages.size(); ++i) text += StringFormat("\n  {}: {}", i + 1, messages[i]);
}

std::map<std::string, FrameCommandProcessor, std::less<>>& commands() {
  // Made at first use, so that code which registers commands during program start finds the table
  // ready.
  static std::map<std::string, FrameCommandProcessor, std::less<>> registered;
  return registered;
}

}  // namespace

std::string CmdParserLogger::toString() const {
  std::string text(40, '=');
  text += StringFormat("\n{} warnings, {} errors", warnings.size(), errors.size());
  appendList(text, "WARNINGS", warnings);
  appendList(text, "ERRORS", errors);
  return text + "\n";
}

CommandParser::Result CommandParser::parse(std::string_view text) {
  Result result;
  result.commands = Reader(text, result.logger).readScript();
  return result;
}

FrameScriptResult execCommandOnMovieclip(Clip* clip, std::string_view text, const FrameCommandProcessor& processor) {
  CommandParser::Result parsed = CommandParser().parse(text);
  std::string report;
  if (!parsed.logger.isSuccess() || !parsed.logger.warnings.empty()) {
    report = StringFormat("Parse CMD error in `{}` (frame={}):\n{}\nsource:\n{}", clip ? clip->getClipName() : "unkown",
                          clip ? clip->getCurrentFrame() : -1, parsed.logger.toString(), text);
    if (app::pkgConfig()["luaDebug"].asInt() > 0) throw std::runtime_error(report);
  }
  if (!parsed.logger.isSuccess()) return {false, report};
  // Also reached with warnings alone: the commands then run, and the report goes back with them.
  for (const FrameCommand& command : parsed.commands) processor(clip, command);
  return {true, report};
}

void registerFrameCommand(std::string_view name, FrameCommandProcessor command) {
  commands().insert_or_assign(std::string(name), std::move(command));
}

void enableFrameScripts(Clip* clip) {
  // Weak, so that the function doesn't keep its own clip alive. `running` holds the clip while its
  // commands work, even if one of them removes it. Commands are looked up only when a script runs,
  // so those registered later count too.
  clip->setScriptInterpreter([weak = WeakRef<Clip>(clip)](const std::string& script) {
    Ref<Clip> running = weak.lock();
    FrameScriptResult result =
        execCommandOnMovieclip(running.get(), script, [](Clip* target, const FrameCommand& command) {
          auto found = commands().find(command.cmd);
          if (found != commands().end())
            found->second(target, command);
          else
            logWarning("clip {}: no frame command \"{}\"; registerFrameCommand adds one", target->getClipName(),
                       command.cmd);
        });
    if (!result.report.empty()) logWarning("{}", result.report);
  });
}
