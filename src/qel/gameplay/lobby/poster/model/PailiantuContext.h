#pragma once

#include <string>

#include "foundation/Callback.h"
#include "foundation/Value.h"

enum class PailiantuStatus { kNone = 0, kDownloading = 1, kDownloaded = 2, kDownloadFailed = 3 };

struct PosRange {
  float min = 0, max = 0;
  float getLength() const { return max - min; }
};

// A full-screen poster. It may have an area that leads somewhere.
class PailiantuContext : public Object {
 public:
  explicit PailiantuContext(const Value& record);

  const std::string& getName() const { return _name; }
  int getPriority() const { return _priority; }
  const std::string& getUrl() const { return _url; }
  // Of the picture, once it is there.
  const std::string& getPath() const { return _path; }

  bool hasButton() const { return _hasButton; }
  // A web address, or a screen of the game.
  const std::string& getLink() const { return _link; }
  // The area, in points of the picture from its lower left corner.
  const PosRange& getX() const { return _x; }
  const PosRange& getY() const { return _y; }

  // What is written on it, centred: {`text`, `y`, `size`, `color`} each.
  const Value& getCaptions() const { return _captions; }

  PailiantuStatus getStatus() const { return _status; }
  void setStatus(PailiantuStatus status);
  void setDownloaded(const std::string& path);
  // Hears the present status at once, and then each change. One at a time; without one nobody does.
  void setCallback(Callback<void(PailiantuStatus)> callback = {});

 private:
  std::string _name, _link, _url, _path;
  int _priority;
  bool _hasButton;
  PosRange _x, _y;
  Value _captions;
  PailiantuStatus _status = PailiantuStatus::kNone;
  Callback<void(PailiantuStatus)> _callback;
};
