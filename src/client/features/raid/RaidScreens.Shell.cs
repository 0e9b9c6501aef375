using Engine;
