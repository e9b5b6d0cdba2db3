file(REMOVE_RECURSE
  "libfeature_campaign.a"
)
