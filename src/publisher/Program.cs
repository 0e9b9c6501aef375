using Engine;
using Publisher;

if (args is not [var patch])
{
    Log.Error("Say into which folder to publish.");
    return 2;
}

Patch.WriteTables(Assets.FindContentFolder(), patch);
return 0;
