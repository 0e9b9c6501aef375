global using BNetwork;
global using BNLib;
