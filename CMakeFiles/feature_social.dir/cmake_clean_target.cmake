file(REMOVE_RECURSE
  "libfeature_social.a"
)
