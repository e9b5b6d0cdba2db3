#pragma once

#include <string>
#include <vector>

struct CsvRow {
  int line;
  std::vector<std::string> cells;
};

// Reads a table as people write it: cells stand between commas, and in quotes if they contain commas. A cell that
// begins with [ or { runs to its closing bracket, so JSON needs no quotes. Blank lines and lines that begin with # are
// left out.
//
// With `textLast`, a row has only two cells, and the second is the whole rest of the line.
std::vector<CsvRow> readCsv(const std::string& content, bool textLast = false);
