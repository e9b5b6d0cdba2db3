#pragma once

#include <map>

#include "story/script/StoryLines.h"

namespace story {

// The short forms that `define` makes: words that stand for several lines. A form can use only those that were defined
// before it, so writing them out always ends. It may have the name of an earlier form or of a verb, and use that.
class StoryForms {
 public:
  // `file` and `story` are the names of what is being read. Messages and `{story}` use them.
  StoryForms(std::string file, std::string story) : _file(std::move(file)), _story(std::move(story)) {}

  void define(Line definition, std::string_view file);
  // Returns the lines with every form written out. The lines that a form brings have the number of the line that used
  // it.
  std::vector<Line> writeOut(const std::vector<Line>& lines);
  std::vector<std::string> getNames() const;

 private:
  struct Form {
    Line definition;
    size_t order;
  };
  // One use of a form.
  struct Call {
    const Form& form;
    std::map<std::string, Word, std::less<>> values;
    std::vector<Word> moreWords;
    std::vector<Line> below;
    int number;
    bool tookMoreWords = false, tookBelow = false;
  };

  void writeOut(const std::vector<Line>& lines, Call* call, int depth, std::vector<Line>& result);
  void use(const Form& form, Line line, int depth, std::vector<Line>& result);
  Call bind(const Form& form, Line line) const;
  void join(const Call& call, std::vector<Line>& lines) const;
  std::vector<Word> fill(const std::vector<Word>& words, Call& call) const;
  Word fill(const Word& word, const Call& call) const;
  const Form* find(std::string_view name, const Call* call) const;
  void count(const Line& line, int depth);
  void countAll(const std::vector<Line>& lines, int depth);
  [[noreturn]] void fail(const Call& call, std::string_view what) const;

  std::string _file, _story;
  std::multimap<std::string, Form, std::less<>> _forms;
  size_t _written = 0;
};

}  // namespace story
