using Engine;

// How much room an actor takes.
public abstract partial class LivingObject
{
    /// <summary>The root of its model; missing until that is loaded.</summary>
    public SceneObject? BaseObject { get; set; }

    public virtual float ColliderHeight => Controllers is { BController: var controller } && controller.Exists() ? controller.m_colliderHeight : 0;
}

public abstract partial class BController
{
    /// <summary>Height of the actor's collider in the world, 0 until its model is loaded.</summary>
    public float m_colliderHeight;
}
