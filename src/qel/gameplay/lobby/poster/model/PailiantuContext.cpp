#include "qel/gameplay/lobby/poster/model/PailiantuContext.h"

namespace {

PosRange readRange(const Value& range) {
  return {static_cast<float>(range["min"].asNumber()), static_cast<float>(range["max"].asNumber())};
}

}  // namespace

PailiantuContext::PailiantuContext(const Value& record)
    : _name(record["name"].asText()),
      _link(record["link"].asText()),
      _url(record["url"].asText()),
      _priority(record["priority"].asInt32()),
      _hasButton(record["hasButton"].isOn()),
      _x(readRange(record["x"])),
      _y(readRange(record["y"])),
      _captions(record["captions"]) {}

void PailiantuContext::setStatus(PailiantuStatus status) {
  _status = status;
  const Callback<void(PailiantuStatus)> callback = _callback;
  callback(status);
}

void PailiantuContext::setDownloaded(const std::string& path) {
  _path = path;
  setStatus(PailiantuStatus::kDownloaded);
}

void PailiantuContext::setCallback(Callback<void(PailiantuStatus)> callback) {
  _callback = callback;
  callback(_status);
}
