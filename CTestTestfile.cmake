# CMake generated Testfile for 
# Source directory: /work/trees/read-zh
# Build directory: /work/trees/read-zh
# 
# This file includes the relevant testing commands required for 
# testing this directory and lists subdirectories to be tested as well.
subdirs("assets/sound")
subdirs("data")
subdirs("tests")
