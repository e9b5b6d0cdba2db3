#pragma once

#include "qel/base/server/Service.h"

// The requests of the imprints. `params` holds `schoolId`, `slotId` (except for `requestImprintAwake`), and what stands
// beside the request.
class NewSchoolImprintService : public Service {
 public:
#define REQUEST(name, operation)                                              \
  void name(const Value& params, bool blockUI, ResponseCallback callback) {   \
    sendRequest(newRequest(operation, params, std::move(callback)), blockUI); \
  }

  REQUEST(requestImprintAdd, 41200)     // `signetUid`
  REQUEST(requestImprintDown, 41201)    // `signetUid`
  REQUEST(requestImprintChange, 41202)  // `oldSignetUid`, `newSignetUid`
  REQUEST(requestImprintOneKey, 41203)  // `signetUid`
  REQUEST(requestImprintStrong, 41204)  // `signetUid`, `signetUids`
  REQUEST(requestImprintAwake, 41205)

#undef REQUEST
};
