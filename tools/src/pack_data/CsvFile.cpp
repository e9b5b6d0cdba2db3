#include "CsvFile.h"

#include <algorithm>

namespace {

class Reader {
 public:
  Reader(const std::string& content, bool textLast)
      : _at(content.data()), _end(_at + content.size()), _textLast(textLast) {
    if (content.starts_with("\xEF\xBB\xBF")) _at += 3;
  }

  std::vector<CsvRow> readAll() {
    std::vector<CsvRow> rows;
    while (_at < _end) {
      if (*_at == '#' || *_at == '\r' || *_at == '\n') {
        while (_at < _end && *_at != '\n') ++_at;
        skipLineEnd();
        continue;
      }
      rows.push_back({_line, {}});
      do rows.back().cells.push_back(readCell(_textLast && rows.back().cells.size() == 1));
      while (take(','));
      skipLineEnd();
    }
    return rows;
  }

 private:
  bool take(char c) {
    if (_at == _end || *_at != c) return false;
    ++_at;
    return true;
  }

  void skipLineEnd() {
    take('\r');
    if (take('\n')) ++_line;
  }

  std::string readCell(bool isRestOfLine) {
    if (_at < _end && *_at == '"') return readQuoted();
    const char* begin = _at;
    if (!isRestOfLine && _at < _end && (*_at == '[' || *_at == '{')) skipBrackets();
    while (_at < _end && *_at != '\n' && (isRestOfLine || *_at != ',')) ++_at;
    const char* end = _at;
    while (end > begin && (end[-1] == '\r' || end[-1] == ' ')) --end;
    return {begin, end};
  }

  std::string readQuoted() {
    std::string text;
    for (++_at; _at < _end; ++_at) {
      if (*_at == '"' && !(_at + 1 < _end && _at[1] == '"')) break;
      if (*_at == '"') ++_at;
      _line += *_at == '\n';
      text += *_at;
    }
    take('"');
    // Text after the closing quote counts as part of the cell, so that the mistake shows in a message.
    while (_at < _end && *_at != ',' && *_at != '\n' && *_at != '\r') text += *_at++;
    return text;
  }

  void skipBrackets() {
    int depth = 0;
    bool isInText = false;
    for (; _at < _end && *_at != '\n'; ++_at) {
      if (*_at == '\\') {
        ++_at;
        continue;
      }
      if (*_at == '"') isInText = !isInText;
      if (isInText) continue;
      depth += (*_at == '[' || *_at == '{') - (*_at == ']' || *_at == '}');
      if (depth == 0) return;
    }
    _at = std::min(_at, _end);
  }

  const char* _at;
  const char* _end;
  bool _textLast;
  int _line = 1;
};

}  // namespace

std::vector<CsvRow> readCsv(const std::string& content, bool textLast) { return Reader(content, textLast).readAll(); }
