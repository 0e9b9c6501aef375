using Engine;

/// <summary>Marks an object that stays when another scene is loaded.</summary>
[Addition]
public sealed class DontDestroy : Component
{
    protected override void WhenStarted()
    {
        if (!Owner.Parent.Exists())
            Owner.SafeDontDestroyOnLoad();
    }
}
