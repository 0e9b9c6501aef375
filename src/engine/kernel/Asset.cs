namespace Engine;

/// <summary>What is loaded and shared rather than placed in a scene: textures, models, data records.</summary>
public abstract class Asset : EngineObject
{
    public override string Name { get; set; } = "";

    public override void Destroy()
    {
        if (!IsDestroyed)
            Host.Current.DestroyLater(this);
    }

    public override void DestroyNow()
    {
        if (IsDestroyed)
            return;

        IsDestroyed = true;
        WhenReleased();
    }

    /// <summary>Give back what the asset holds outside managed memory.</summary>
    protected virtual void WhenReleased() { }
}
