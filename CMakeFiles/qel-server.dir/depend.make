# Empty dependencies file for qel-server.
# This may be replaced when dependencies are built.
