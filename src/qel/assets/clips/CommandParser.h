#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "foundation/Value.h"

class Clip;

// One command of a clip's frame script: `{snd: id="Se_Go", at=[3, 4]}` has the name "snd" and two parameters.
struct FrameCommand {
  std::string cmd;
  Value params = Value::map();
};

// The errors and warnings that the parser has found in a script.
class CmdParserLogger {
 public:
  void error(std::string message) { errors.push_back(std::move(message)); }
  void warning(std::string message) { warnings.push_back(std::move(message)); }
  bool isSuccess() const { return errors.empty(); }
  std::string toString() const;

  std::vector<std::string> warnings, errors;
};

// Reads the text of frame scripts: blocks in braces, each with a command and named parameters. Commas
// between parameters are optional. After an error there are no commands.
class CommandParser {
 public:
  struct Result {
    std::vector<FrameCommand> commands;
    CmdParserLogger logger;
  };
  Result parse(std::string_view text);
};

// Tells how a frame script ran. `report` holds its errors and warnings, and is empty if there are none.
struct FrameScriptResult {
  bool isDone;
  std::string report;
};
using FrameCommandProcessor = Callback<void(Clip*, const FrameCommand&)>;
// Runs a clip's frame script: the processor gets each command in order, or none if the script has an error. If the
// package sets `luaDebug`, a script with errors or warnings throws its report and runs nothing.
FrameScriptResult execCommandOnMovieclip(Clip* clip, std::string_view text, const FrameCommandProcessor& processor);

// Adds a command for all clips that `enableFrameScripts` was called for. They log and skip unknown commands.
void registerFrameCommand(std::string_view name, FrameCommandProcessor command);
void enableFrameScripts(Clip* clip);
