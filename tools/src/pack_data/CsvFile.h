#pragma once

#include <string>
#include <vector>

struct CsvRow {
  int line;
  std::vector<std::string> cells;
};

// A table as people write it: cells between commas, in quotes where they hold commas. A cell that
// begins with [ or { runs to its closing bracket, so JSON needs no quotes around it. Blank lines and
// lines that begin with # are left out.
//
// With `textLast` a row has two cells, and the second is the rest of the line as it stands.
std::vector<CsvRow> readCsv(const std::string& content, bool textLast = false);
