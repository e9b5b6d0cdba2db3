# Empty compiler generated dependencies file for skills.
# This may be replaced when dependencies are built.
