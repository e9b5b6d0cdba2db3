file(REMOVE_RECURSE
  "libfeature_challenges.a"
)
