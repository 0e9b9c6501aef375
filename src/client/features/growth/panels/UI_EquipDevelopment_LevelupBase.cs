/*
 * Drives panels that feed several materials into one item and show the experience gained. Grade
 * toggles change the model at once but only raise a flag; the late frame then calls ShowMaterial,
 * which sets the ends of the count-up and redraws. Refresh_Develop starts the routine that moves
 * level text and gauge between those ends. On sending, the display jumps to its end, and after the
 * presentation the item is offered again unless it is at its highest level.
 * UI_EquipDevelopment_Levelup supplies the messages, the reply event and the choice of packet.
 */
using System.Collections;
using Engine;
using Result = ItemGrowInfo_Base.Result;

/// <summary>A panel whose materials give experience: its gauge counts up to what they reach, and toggles choose them by grade.</summary>
public abstract class UI_EquipDevelopment_LevelupBase<T> : UI_EquipDevelopment_MultiMaterial<T> where T : ItemGrowInfo_LevelUpBase
{
    private Routine? m_Co_StatChangeAnim;

    /// <summary>Where the count-up starts and ends.</summary>
    protected long m_prevExp, m_targetExp;

    /// <summary>A toggle has changed the materials; the panel follows once, at the end of the frame.</summary>
    protected bool auto_select_on_update;

    public Label m_materialCountText;
    public Label m_levelText;
    public UI_Gauge m_gauge;
    public Label m_textDesc;
    public SceneObject m_itemStatContainer;
    public UI_ItemStatusList m_itemStatuses;
    public LevelUp_EffectPropertyCollection m_EffectProperties = new();

    /// <summary>By grade, from 1.</summary>
    public Toggle[] m_autoSelectCheckBoxes = [];
    public Label[] m_textAutoSelectCount = [];
    public SceneObject[] m_autoSelectDisables = [];
    public Label m_textAutoSelectDesc;

    protected abstract string Message_Select_Main { get; }
    protected abstract string Message_Select_Material { get; }
    protected override GrowthPresentation Presentation => m_EffectProperties;

    public override void Init(bool refresh)
    {
        base.Init(refresh);
        // The toggles stay off and covered until SetMain_Success finds a main item that takes
        // materials.
        ResetAutoSelect(isUsable: false);
        m_textAutoSelectDesc.Text = TextEnum.UI_AUTOSELECT_DESC.Text();
    }

    public virtual void OnToggledAutoSelect(int index)
    {
        // Toggle 0 stands for grade 1, toggle 1 for grade 2, and so on.
        var (toggle, grade) = (m_autoSelectCheckBoxes[index], index + 1);
        if (!toggle.IsOn)
        {
            // Reverse copies the matches before the first one is handed out, so RemoveMaterial can
            // change the list during the loop. The last ones in the list go first.
            foreach (var material in GetGrowInfo.MaterialItems.Where(item => item.grade == grade).Reverse())
                GetGrowInfo.RemoveMaterial(material);
        }
        else if (GetGrowInfo.AddMaterialsAuto(grade, out var added) is var result && added == 0 && !Accepts(result))
        {
            toggle.Switch(false, notify: false);
        }
        auto_select_on_update = true;
    }

    protected abstract void SendPacket();

    /// <summary>The experience that the operation raises.</summary>
    protected virtual long ExpOf(InvenItemClient item) => item.exp;

    /// <summary>
    /// False keeps the grade toggles disabled for that main item.
    /// </summary>
    protected virtual bool TakesMaterials(InvenItemClient main) => true;

    protected virtual bool CheckItemMaxLevel(InvenItemClient item) => ItemDataTable.CheckItemMaxLevel(item);

    protected override void EachLateFrame() => UpdateAutoSelect();

    protected virtual void UpdateAutoSelect()
    {
        // Several toggles switched in one frame lead to a single redraw.
        if (auto_select_on_update && GetGrowInfo.MainItem is not null)
            ShowMaterial(LastMaterial);
        // Lowered even without a main item, so that an old change does not act on an item chosen
        // later.
        auto_select_on_update = false;
    }

    protected override void SetMain_Success()
    {
        // Equal ends mean that a newly chosen item is shown at its present experience without a
        // count-up.
        m_prevExp = m_targetExp = ExpOf(GetGrowInfo.MainItem!);
        ResetAutoSelect(TakesMaterials(GetGrowInfo.MainItem!));
    }

    /// <summary>Who takes the last one of a grade back chooses them again with one press.</summary>
    protected override void SetMaterial(InvenItemClient? item)
    {
        // Goes first, so that the check below sees the list after the change. A grade beyond the
        // last toggle is skipped, and a material just added keeps its toggle as it is.
        base.SetMaterial(item);
        if (item is not null && item.grade <= m_autoSelectCheckBoxes.Length && !GetGrowInfo.MaterialItems.Any(material => material.grade == item.grade))
            m_autoSelectCheckBoxes[item.grade - 1].Switch(false, notify: false);
    }

    protected override void SetMaterial_Success()
    {
        // The old target becomes the new start. From 100, a material worth 50 gives 100 to 150,
        // and one worth 30 more gives 150 to 180. Taking that back gives 180 to 150, which the
        // routine shows as a jump.
        if (GetGrowInfo.CalcExpectInvenItem() is { } expected)
            (m_prevExp, m_targetExp) = (m_targetExp, ExpOf(expected));
    }

    protected override void Refresh_Develop()
    {
        base.Refresh_Develop();
        var (model, count) = (GetGrowInfo, GetGrowInfo.MaterialItems.Count);
        foreach (var (index, label) in m_textAutoSelectCount.Index())
            label.Text = $"{model.MaterialItems.Count(item => item.grade == index + 1)}";
        m_materialCountText.Text = MaterialCountText;
        m_itemStatContainer.Active = model.MainItem is not null && count > 0;
        // Asks for a main item, then for a material, and goes blank once both are there.
        m_textDesc.Text = model.MainItem is null ? Message_Select_Main : count == 0 ? Message_Select_Material : "";
        if (model.MainItem is not null)
        {
            Play_StatChangeAnim();
            return;
        }

        // Without a main item, a running count-up must not write over the empty gauge and level.
        Stop_StatChangeAnim();
        m_gauge.Initialize(0, 100);
        m_levelText.Text = "";
    }

    protected override void ShowErrorMessage(Result result)
    {
        // Other refusals give no message.
        if (result == Result.Material_Levelup_AlreadyMaxLevel)
            UI_BMessageBox.Show(TextEnum.MESSAGE_UI_EquipDevelopment_Base_02);
        else if (result == Result.Material_Full)
            UI_BMessageBox.Show(TextEnum.MESSAGE_UI_EquipDevelopment_Base_01);
    }

    protected override void OnClickProcess_Impl()
    {
        // Stops the count-up first, or its next frame would overwrite the final values set by
        // SetChangedStat.
        Stop_StatChangeAnim();
        SetChangedStat();
        SendPacket();
    }

    /// <summary>Sends at once, or when the player has agreed to give up a valuable material.</summary>
    protected void AskForValuables(Action send)
    {
        var warning = TextEnum.UI_DELETE_WARNING_MSG;
        // Any stops at the first valuable material, so the warning is the one left by that check.
        // It must run before the warning is passed on.
        var asks = GetGrowInfo.MaterialItems.Any(material => UtilCode.IsItemToAskForSale(material.itemData, material.AttributeOptionIndex, ref warning));
        UtilCode.CheckItemTierAndGrade(asks, warning, send);
    }

    protected void Play_StatChangeAnim()
    {
        Stop_StatChangeAnim();
        m_Co_StatChangeAnim = StartRoutine(CO_StatChangeAnim());
    }

    protected void Stop_StatChangeAnim() => StopRoutine(m_Co_StatChangeAnim);

    /// <summary>Counts up for a second; when materials were taken back it jumps.</summary>
    protected virtual IEnumerator CO_StatChangeAnim()
    {
        if (GetGrowInfo.CalcExpectInvenItem() is not { } expected)
            yield break;

        ShowStats(expected);
        // Starting at 1 makes the first pass show the target and end. The condition ends the
        // routine if the main item is cleared between frames.
        for (var progress = m_prevExp < m_targetExp ? 0f : 1; GetGrowInfo.MainItem is not null;)
        {
            progress = Math.Min(1, progress + Clock.Delta);
            // From 100 to 300, progress 0.25 shows 150. The double keeps digits of large
            // experience values that a float product would lose.
            ShowProgress(expected, m_prevExp + (long)((double)progress * (m_targetExp - m_prevExp)));
            if (progress >= 1)
                yield break;
            yield return null;
        }
    }

    protected virtual void ShowStats(InvenItemClient expected) => m_itemStatuses.UpdateView_StatusCompareStep(expected, GetGrowInfo.MainItem, 1, enchant: true, isEthosEquip: false);

    /// <summary>Shows the end of the count-up.</summary>
    protected virtual void SetChangedStat()
    {
        // Without an expected item the display stays as it is.
        if (GetGrowInfo.CalcExpectInvenItem() is { } expected)
            ShowProgress(expected, ExpOf(expected));
    }

    /// <summary>Shows the level and the gauge at some experience on the way to the expected item.</summary>
    protected virtual void ShowProgress(InvenItemClient expected, long exp) => ShowLevel(exp, expected.max_level, expected.grade);

    protected void ShowLevel(long exp, int maxLevel, int grade)
    {
        var level = GetGrowInfo.GetLevelByAccumExp(exp, maxLevel, grade);
        GetGrowInfo.GetExpCurrentAndMax(exp, grade, out var current, out var span);
        m_levelText.Text = TextEnum.MESSAGE_UI_EquipDevelopment_Levelup_02.Text(level, maxLevel);
        // At the highest level the gauge is drawn full, whatever is left over: with a span of 500
        // it shows 500 of 500. Below it, a negative current value counts as 0.
        m_gauge.Initialize(level >= maxLevel ? span : Math.Max(current, 0), span);
    }

    /// <summary>
    /// Left empty so that the base version does not clear the panel halfway; ChooseAgain resets it
    /// at the end.
    /// </summary>
    protected override void OnEffectMidway() { }

    protected override void OnEffectEnded(InvenItemClient item)
    {
        // Clears the model first, so SetMain does not take the item for one already chosen. An
        // item at its highest level leaves the panel empty.
        ChooseAgain(CheckItemMaxLevel(item) ? null : item);
        base.OnEffectEnded(item);
    }

    private void ResetAutoSelect(bool isUsable)
    {
        foreach (var toggle in m_autoSelectCheckBoxes)
        {
            // Switched without notifying, as OnToggledAutoSelect would otherwise take materials
            // out of the model.
            toggle.Switch(false, notify: false);
            toggle.Interactable = isUsable;
        }
        foreach (var cover in m_autoSelectDisables)
            cover.Active = !isUsable;
    }
}

/// <summary>Raises the level of equipment, costumes and wings.</summary>
public sealed class UI_EquipDevelopment_Levelup : UI_EquipDevelopment_LevelupBase<ItemGrowInfo_Levelup>
{
    public override ItemGrowTypes GetGrowType => ItemGrowTypes.ItemLevelup;

    protected override string Message_Select_Main => TextEnum.MESSAGE_UI_EquipDevelopment_Levelup_01.Text();
    protected override string Message_Select_Material => TextEnum.UI_EQUIPDEVELOPMENT_LEVELUP_SELECT_MATERIAL.Text();

    protected override void AddEvent() => PacketFlow_Item.OnItemLevelup.Add(ShowEffect);

    protected override void RemoveEvent() => PacketFlow_Item.OnItemLevelup.Remove(ShowEffect);

    protected override void SendPacket() => AskForValuables(() =>
    {
        // Wings have a request of their own. The kind of item is read when sending, which may be
        // after the player has answered the warning.
        if (GetGrowInfo.MainItem?.sort_type == ItemPartTypes.WING)
            PacketFlow_Item.CS_ItemWingGrowLv(GetGrowInfo);
        else
            PacketFlow_Item.CS_ItemLevelup(GetGrowInfo.CreatePacket);
    });
}
