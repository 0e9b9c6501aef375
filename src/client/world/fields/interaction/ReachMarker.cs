using Engine;

/// <summary>Shows what the player can use from where he stands: a ring under it, and its button on the action pad.</summary>
public sealed class ReachMarker(ActionButtonState button)
{
    private Effect? m_ring;

    public static void ShowButton(ActionButtonState state, bool show)
    {
        if (!PacketFlow.TryGetScreen<UI_PlayActionButtons>(out var buttons))
            return;

        if (show)
            buttons.OnActionButtonUI(state);
        else
            buttons.OffActionButtonUI(state);
    }

    public static bool IsPlayer(Collider collider) => CharacterManager.instance.Player is var player && player.Exists() && collider.Owner == player.Owner;

    public void CreateRing(SceneObject parent) => EffectManager.instance.CreateEffectAsync(
        "FX_npctargeting", CharacterManager.instance.Player, parent, CreateOptions.Link | CreateOptions.EnsureCreation, TargetObjectCreate, LOAD_PRIORITY.EFFECT);

    /// <summary>Either may be null, for nothing in reach.</summary>
    public void Move(Component? from, Component? to)
    {
        var (wasInReach, isInReach) = (!ReferenceEquals(from, null), to.Exists());
        if (wasInReach != isInReach)
            ShowButton(button, isInReach);
        if (!m_ring.Exists())
            return;

        if (to.Exists())
            m_ring.Owner.Position = to.Owner.Position;
        m_ring.Owner.Active = isInReach;
    }

    private void TargetObjectCreate(string name, Effect? ring, EffectCreateParam param)
    {
        m_ring = ring;
        if (ring.Exists())
            ring.Owner.Active = false;
    }
}
