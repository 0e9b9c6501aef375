global using Server;
