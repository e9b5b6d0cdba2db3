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

// What a parse found, in words.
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

// Runs a clip's frame script: the processor gets each command in order. After an error nothing runs. The
// report holds errors and warnings and is empty after a clean parse; in debug builds it is thrown.
struct FrameScriptResult {
  bool isDone;
  std::string report;
};
using FrameCommandProcessor = Callback<void(Clip*, const FrameCommand&)>;
FrameScriptResult execCommandOnMovieclip(Clip* clip, std::string_view text, const FrameCommandProcessor& processor);

// Commands that every clip knows once its scripts are switched on; an unknown one is logged and skipped.
void registerFrameCommand(std::string_view name, FrameCommandProcessor command);
void enableFrameScripts(Clip* clip);
