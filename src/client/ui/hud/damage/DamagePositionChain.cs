/*
 * Reuses a fixed set of damage widgets, so that a hit need not create one. Either PrepareStack
 * fills m_objectQueue, and Insert draws the next widget through GetStockUIDamage and shows it.
 * Widgets are not handed back: one that is still on screen is simply started again when its turn
 * comes.
 */
using System.Numerics;
using Engine;

/// <summary>A ring of prepared damage numbers; a new number takes the oldest one.</summary>
public sealed class DamagePositionChain(string templateName)
{
    public const int MAX_STACK_COUNT = 20;
    public const int PREPLAY_MAX_STACK_COUNT = 5;

    private readonly List<UI_Damage> m_objectQueue = new(MAX_STACK_COUNT);
    private int currentIndex;

    /// <summary>The ring fills during the next frames.</summary>
    public void PrepareStack()
    {
        for (var i = 0; i < MAX_STACK_COUNT; i++)
            UIManager.instance.NewAsync<UI_Damage>(templateName, PrepareStackAsyncCompleted);
    }

    /// <summary>Fills the ring at once from the prologue's own templates.</summary>
    public void PrepareStack(SceneObject parent)
    {
        // "UI_Damage_Player" becomes "PrePlay/UI/Prefab_PrePlay/UI_PrePlay_Damage_Player".
        var path = "PrePlay/UI/Prefab_PrePlay/" + templateName.Replace("UI", "UI_PrePlay", StringComparison.Ordinal);
        if (Assets.Load<UI_Damage>(path) is var template && !template.Exists())
            return;

        for (var i = 0; i < PREPLAY_MAX_STACK_COUNT; i++)
            PrepareStackAsyncCompleted(path, template.Owner.Copy(parent).Get<UI_Damage>()!);
    }

    public void PrepareStackAsyncCompleted(string path, UIBase widget)
    {
        widget.Owner.Position = UI_Damage.ParkingPosition;
        m_objectQueue.Add((UI_Damage)widget);
    }

    /// <summary>Missing while the ring is empty.</summary>
    public UI_Damage? GetStockUIDamage()
    {
        if (m_objectQueue.Count == 0)
            return null;

        // Wraps before reading, as the index may have run past the end: after the twentieth draw
        // from 20 widgets it is 20 and becomes 0.
        currentIndex %= m_objectQueue.Count;
        var widget = m_objectQueue[currentIndex++];
        widget.Owner.Position = Vector3.Zero;
        widget.InitializeState();
        return widget;
    }

    public void Insert(long damage, LivingObject target, SceneObject? targetLink, Color color, UI_Damage.EffectType effectType, UI_Damage.State damageState)
    {
        // While the ring is empty the number is dropped, not kept for later.
        if (GetStockUIDamage() is var widget && widget.Exists())
            widget.Show(damage, target, targetLink, color, effectType, damageState);
    }
}
