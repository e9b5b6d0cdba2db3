# Empty dependencies file for dev.
# This may be replaced when dependencies are built.
