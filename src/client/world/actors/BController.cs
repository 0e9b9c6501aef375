using System.Numerics;
using Engine;

/// <summary>Decides from frame to frame what an actor does.</summary>
public abstract partial class BController : Component
{
    /// <summary>Another client has decided it.</summary>
    public virtual void SetActionFromServer(
        AIStateTypes state, LivingObject? livingObject, Vector3 forward, Vector3 position, AIStateTypes afterActionState)
    { }

    public virtual void SetActionCancelable(bool enable) { }

    public virtual void API_SetPosition(Vector3 position) { }

    public virtual void API_SetPosition(Vector3 position, Vector3 angle) { }

    public void ServerPositionInitialize() { }
}
