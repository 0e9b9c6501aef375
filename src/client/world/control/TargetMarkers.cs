using System.Numerics;
using Engine;

/// <summary>
/// The ring under the player's target, blue for a friend, and the marker on the enemy that he has picked. They follow their
/// targets without being their children, so that they outlive one that is destroyed.
/// </summary>
public sealed class TargetMarkers
{
    private const float MarkerHeightRatio = 0.6f, MarkerScaleRatio = 0.5f, SmallestMarker = 0.75f;
    private const CreateOptions Options = CreateOptions.Link | CreateOptions.IgnoreConfig | CreateOptions.EnsureCreation | CreateOptions.CreateRequest;

    private readonly List<EffectObjectRequest> m_TargetingEffects = [];
    private Effect? m_TargetingEffect, m_FriendEffect, m_TargetEffect;
    private LivingObject? m_owner, m_marked;

    public LivingObject? RingTarget { get; set; }

    private static bool IsCovered => !GameAppPrePlay.IsPrePlay && UIManager.instance.uiGameSystemTopBar is var bar && bar.Exists() && bar.Owner.Active;

    public void Create(SceneObject actor)
    {
        m_owner = actor.Get<LivingObject>();
        Request("FX_targeting01", actor, effect => m_TargetingEffect = effect);
        Request("FX_usertargeting", actor, effect => m_FriendEffect = effect);
        Request("fx_targeting_billboard", actor, effect => m_TargetEffect = effect);
    }

    /// <summary>Loads an effect that comes hidden, and is removed with the markers.</summary>
    public void Request(string name, SceneObject actor, Action<Effect> keep)
    {
        var request = EffectManager.instance.CreateEffectAsync(name, actor.Get<LivingObject>(), actor, Options, (_, effect, _) =>
        {
            if (!effect.Exists())
                return;

            effect.Owner.Active = false;
            keep(effect);
        }, LOAD_PRIORITY.EFFECT);
        if (request is not null)
            m_TargetingEffects.Add(request);
    }

    public void Remove(LivingObject actor)
    {
        if (EffectManager.instance is var effects && effects.Exists())
            effects.StopEmittingAndRemove(m_TargetingEffects, actor);
        m_TargetingEffects.Clear();
        (m_TargetingEffect, m_FriendEffect, m_TargetEffect, RingTarget) = (null, null, null, null);
    }

    /// <summary>To be called after all actors have moved.</summary>
    public void Follow(LivingObject? pickedEnemy)
    {
        var isFriend = RingTarget.Exists() && m_owner.Exists() && m_owner.Controllers.BattleStateController?.IsFriendRelationWith(RingTarget) == true;
        PlaceRing(m_TargetingEffect, isShown: !isFriend);
        PlaceRing(m_FriendEffect, isShown: isFriend);
        if (m_TargetEffect.Exists())
            PlaceMarker(m_TargetEffect.Owner, pickedEnemy);
    }

    private void PlaceRing(Effect? effect, bool isShown)
    {
        if (!effect.Exists())
            return;

        var ring = effect.Owner;
        // A fallen player keeps his target, and what has left the field waits for its next use.
        ring.Active = isShown && RingTarget.Exists() && RingTarget.IsLive && !MovieSceneManager.instance.IsPlaying;
        if (ring.Active)
            (ring.Position, ring.Rotation) = (RingTarget!.Owner.Position, Quaternion.Identity);
    }

    private void PlaceMarker(SceneObject marker, LivingObject? target)
    {
        if (!target.Exists() || IsCovered || Camera.Main is var camera && !camera.Exists())
        {
            marker.Active = false;
            return;
        }

        var body = target.Controllers.BController;
        var chest = target.Owner.Position.AddOffset(0, MarkerHeightRatio * body.m_colliderHeight, 0);
        marker.Position = chest + (camera.Owner.Position - chest).Normalized() * body.m_colliderRadius;
        marker.Scale = new(MathF.Max(MarkerScaleRatio * body.m_colliderHeight, SmallestMarker));

        // A new target plays the effect from its start.
        if (target != m_marked)
            marker.Active = false;
        (marker.Active, m_marked) = (true, target);
    }
}
