# Empty compiler generated dependencies file for dev.
# This may be replaced when dependencies are built.
