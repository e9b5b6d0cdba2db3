#include "qel/rules/ConsoleProtocol.h"

#include <fstream>
#include <stdexcept>

std::string ConsoleProtocol::readKeyFile(const std::string& path) {
  std::string key;
  std::ifstream(path) >> key;
  if (key.size() < kShortestKey)
    throw std::runtime_error(path + " must hold a key of at least " + std::to_string(kShortestKey) + " characters");
  return key;
}
