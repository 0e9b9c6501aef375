/// <summary>Shows one aspect of an item on a slot, and hides when the item has none.</summary>
public abstract class UI_ItemExpression : BComponent
{
    /// <summary>Of the decorators that have one, a slot shows only the highest.</summary>
    public virtual int DisplayPriority => UI_ItemSlotEx.NO_PRIORITY;

    /// <returns>Whether it shows something.</returns>
    public abstract bool UpdateView(ItemClient? item);

    public virtual void ResetView() => Hide();

    protected bool Show(bool shown) => Owner.Active = shown;

    protected bool Hide() => Show(false);
}

/// <summary>A part of the slot that stays as the template has it.</summary>
public class UI_ItemExpressionBack : UI_ItemExpression
{
    public override bool UpdateView(ItemClient? item) => true;
}

public sealed class UI_ItemExpressionLockSlot : UI_ItemExpressionBack;

public sealed class UI_ItemThumbnailDecoFrameSmall : UI_ItemExpressionBack;

public sealed class UI_ItemExpressionCostumeColor : UI_ItemExpression
{
    public override bool UpdateView(ItemClient? item) => Hide();
}
