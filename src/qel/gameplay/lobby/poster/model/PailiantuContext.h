#pragma once

#include <string>

#include "foundation/Callback.h"
#include "foundation/Value.h"

enum class PailiantuStatus { kNone = 0, kDownloading = 1, kDownloaded = 2, kDownloadFailed = 3 };

struct PosRange {
  float min = 0, max = 0;
  float getLength() const { return max - min; }
};

// A full-screen poster. It may have an area that opens a link when tapped.
class PailiantuContext : public Object {
 public:
  explicit PailiantuContext(const Value& record);

  const std::string& getName() const { return _name; }
  int getPriority() const { return _priority; }
  const std::string& getUrl() const { return _url; }
  // Returns the path of the downloaded picture, or "" while it isn't there.
  const std::string& getPath() const { return _path; }

  bool hasButton() const { return _hasButton; }
  // Returns a web address or a link to a screen of the game.
  const std::string& getLink() const { return _link; }
  // The area that opens the link, in points from the lower left corner of the picture.
  const PosRange& getX() const { return _x; }
  const PosRange& getY() const { return _y; }

  // Returns the texts that are written on the picture, centred: {`text`, `y`, `size`, `color`} each.
  const Value& getCaptions() const { return _captions; }

  PailiantuStatus getStatus() const { return _status; }
  void setStatus(PailiantuStatus status);
  void setDownloaded(const std::string& path);
  // Sets the function that is called with the present status at once, and then at each change. It replaces the one
  // before; without an argument none is called any more.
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
