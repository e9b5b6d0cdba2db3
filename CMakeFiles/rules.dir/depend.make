# Empty dependencies file for rules.
# This may be replaced when dependencies are built.
