# Empty compiler generated dependencies file for test_newcomer.
# This may be replaced when dependencies are built.
