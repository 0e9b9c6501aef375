namespace Engine;

/// <summary>Fades or switches off all that lies on its object and below.</summary>
[Addition]
public sealed class Group : CanvasPart
{
    /// <summary>Multiplied with that of the groups above.</summary>
    [Stored] public float Alpha { get; set => Set(ref field, Math.Clamp(value, 0, 1)); } = 1;

    /// <summary>Without it the controls below act as if they were switched off.</summary>
    [Stored]
    public bool TakesInput
    {
        get;
        set
        {
            if (Set(ref field, value))
                Control.RefreshBelow(Owner);
        }
    } = true;

    /// <summary>Without it pointers pass through to what lies behind.</summary>
    [Stored] public bool TakesHits { get; set => Set(ref field, value); } = true;

    /// <summary>Whether all groups from here up let controls work.</summary>
    internal static bool AllowInput(SceneObject node)
    {
        for (var above = node; above is not null; above = above.Parent)
        {
            if (above.Placement is Box { Group.TakesInput: false })
                return false;
        }
        return true;
    }

    private protected override void Enter(bool enabled)
    {
        Box.Group = enabled ? this : null;
        if (!TakesInput)
            Control.RefreshBelow(Owner);
    }
}
