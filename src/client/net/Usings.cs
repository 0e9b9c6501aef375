// Messages and records stand everywhere in the client; what they are written with should not need a line in each file.
global using BNetwork;
global using BNLib;
