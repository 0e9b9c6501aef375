/*
 * Turns clicks in the inventory and on the material slots into changes of the growth model. The
 * panels keep no selection of their own: a click goes to the model, and ShowMaterial runs only
 * when the material was removed or Accepts let the result pass. The three bases differ in what a
 * click means: with a fixed material the slot only opens a popup, with a single one it empties the
 * slot, and with several it toggles the item.
 */
using Engine;

/// <summary>The player chooses the item; the material slot shows what the tables ask for.</summary>
public abstract class UI_EquipDevelopment_FixedMaterial<T> : UI_EquipDevelopment_Base<T> where T : ItemGrowInfo_FixedMaterial
{
    /// <summary>
    /// Looked up on each use and possibly absent, hence the Exists test before each call.
    /// </summary>
    private UI_DevelopmentWindow? Window => Owner.GetAbove<UI_DevelopmentWindow>();

    protected override void OnClickMaterialSlot_Impl(InvenItemClient? item)
    {
        if (item is not null)
            ShowMaterialItemPopup(item);
    }

    /// <summary>
    /// The popup may still show the material of the former item, so it closes with each redraw.
    /// </summary>
    protected override void Refresh_Develop()
    {
        base.Refresh_Develop();
        CloseMaterialItemPopup();
    }

    protected virtual void ShowMaterialItemPopup(InvenItemClient item)
    {
        if (Window.Exists())
            Window.ShowItemPopup(item);
    }

    protected virtual void CloseMaterialItemPopup()
    {
        if (Window.Exists())
            Window.CloseItemPopup();
    }

    protected override void Refresh_Held()
    {
        // Without a main item there is no cost to bring up to date.
        if (GetGrowInfo.MainItem is null)
            return;

        OnFinishExchangeSealItem();
        Refresh_Cost();
    }
}

/// <summary>The player chooses the item, then one material.</summary>
public abstract class UI_EquipDevelopment_SingleMaterial<T> : UI_EquipDevelopment_Base<T> where T : ItemGrowInfo_SingleMaterial
{
    /// <summary>
    /// Once the main item is set, a null click is dropped here, because SetMaterial would take null
    /// as an order to remove the material.
    /// </summary>
    protected override void OnClickInvenItem_Impl(InvenItemClient? item)
    {
        if (GetGrowInfo.MainItem is null)
            base.OnClickInvenItem_Impl(item);
        else if (item is not null)
            SetMaterial(item);
    }

    protected override void OnClickMaterialSlot_Impl(InvenItemClient? item) => SetMaterial(null);

    protected override void SetMaterial(InvenItemClient? item)
    {
        // Removal needs no approval. A refused material returns early, so the slot goes on showing
        // what it had.
        if (item is null)
            GetGrowInfo.RemoveMaterial();
        else if (!Accepts(GetGrowInfo.SetMaterial(item)))
            return;
        ShowMaterial(item);
    }
}

/// <summary>The player chooses the item, then materials; a second click takes one back.</summary>
public abstract class UI_EquipDevelopment_MultiMaterial<T> : UI_EquipDevelopment_Base<T> where T : ItemGrowInfo_MultiMaterial
{
    protected InvenItemClient? LastMaterial => GetGrowInfo.MaterialItems is [.., var last] ? last : null;

    /// <summary>
    /// A full list shows its count in white: 3 of 5 gives plain "3/5", while 5 of 5 wraps the first
    /// 5 in the colour tag.
    /// </summary>
    protected string MaterialCountText =>
        (GetGrowInfo.IsFull ? $"<color=#ffffff>{GetGrowInfo.MaterialItems.Count}</color>" : $"{GetGrowInfo.MaterialItems.Count}") + $"/{GetGrowInfo.Material_MaxCount}";

    protected override void OnClickInvenItem_Impl(InvenItemClient? item)
    {
        // Items sorted as MATERIAL are ignored, whether the click would choose the main item or a
        // material.
        if (item is null || item.sort_type == ItemPartTypes.MATERIAL)
            return;

        if (GetGrowInfo.MainItem is null)
            SetMain(item);
        else
            SetMaterial(item);
    }

    /// <summary>Takes the material back. A panel can also show one there that the tables ask for.</summary>
    protected override void OnClickMaterialSlot_Impl(InvenItemClient? item)
    {
        // SetMaterial toggles, so without the HasMaterial test a click on an item that is merely
        // displayed would add it.
        if (item is not null && GetGrowInfo.HasMaterial(item))
            SetMaterial(item);
    }

    protected override void SetMaterial(InvenItemClient? item)
    {
        // Removal is tried first, and only an item that was not in the list goes on to
        // AddMaterial. The slot then shows the last one left, or null when the list is empty.
        if (item is not null && (GetGrowInfo.RemoveMaterial(item) || Accepts(GetGrowInfo.AddMaterial(item))))
            ShowMaterial(LastMaterial);
    }
}
