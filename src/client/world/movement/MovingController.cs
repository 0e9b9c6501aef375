using System.Numerics;
using Engine;

/// <summary>Carries out how an actor moves: step by step in a direction, or to a place at once.</summary>
public partial class MovingController : Component
{
    private ControllerCollection m_Parent = null!;
    private Collider? m_CapsuleCollider;
    private float m_ActorSpeed;

    /// <summary>On an air route.</summary>
    public bool IsFlying { get; private set; }

    /// <summary>Metres a second; 0 while it stands.</summary>
    public float ActorSpeed => m_Parent.LivingObjectUtilityController.AIState == AIStateTypes.Move ? m_ActorSpeed : 0;

    private float Speed => m_Parent.Owner.LivingData.StatusCurrent.GetValue(StatusData.StatusTypes.MovingSpeed);

    public void Init(ControllerCollection parent)
    {
        Clear();
        m_Parent = parent;
        m_CapsuleCollider = Owner.Get<Collider>();
        parent.Owner.LivingData.OnStatusCurrentUpdate.Add(UpdateSpeed);
    }

    public void Clear()
    {
        if (m_Parent is not null)
            m_Parent.Owner.LivingData.OnStatusCurrentUpdate.Remove(UpdateSpeed);
    }

    public bool CanMove()
    {
        var data = m_Parent.Owner.LivingData;
        return !m_Parent.LivingObjectUtilityController.IsDead() && data.MoveLock.IsUnlock && data.ClientControlLock.IsUnlock;
    }

    /// <param name="dir">Of length 1.</param>
    /// <param name="speedRatio">The part of its speed that it takes.</param>
    public void MoveWithSpeedRatio(Vector3 dir, float speedRatio)
    {
        m_ActorSpeed = Speed * speedRatio;
        m_Parent.AnimationController.SetMoveAnimationBlendRatioWithCurrentSpeed(m_ActorSpeed);
        m_Parent.NavigationController.Move(dir * (m_ActorSpeed * Clock.Delta));
    }

    /// <summary>Others can touch the actor only when the host has let the player in: before that nobody is where he belongs.</summary>
    public void SetPosition(Vector3 position)
    {
        if (m_CapsuleCollider.Exists() && ClientLoading.isHostLoadComplete)
            m_CapsuleCollider.Enabled = true;
        m_Parent.NavigationController.SetPosition(position);
    }

    /// <summary>Turns over some frames, to where it goes.</summary>
    public void LookAtDir(Vector3 dir)
    {
        const float Quickness = 14;
        if (new Vector3(dir.X, 0, dir.Z) is var level && level.LengthSquared() > 1e-6f && m_Parent.Owner.LivingData.RotateLock.IsUnlock)
            Owner.Rotation = Quaternion.Slerp(Owner.Rotation, Angles.Looking(level), 1 - MathF.Exp(-Quickness * Clock.Delta));
    }

    private void UpdateSpeed() => m_Parent.SetSpeed();
}
