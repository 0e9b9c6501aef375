using Engine;

/// <summary>An object of the world that map events can reach.</summary>
public abstract partial class BObject : Component;

/// <summary>Whatever lives or is driven in a field: one component with its data, its looks and its controllers.</summary>
public abstract partial class LivingObject : BObject
{
    public uint ActorID { get; set; }
    public LivingObjectData LivingData { get; set; } = null!;

    /// <summary>None until the actor is set up.</summary>
    public ControllerCollection? Controllers { get; set; }

    /// <summary>This client decides what the actor does, and tells the others.</summary>
    public virtual bool IsPlayerOwnerObject() => false;
}
