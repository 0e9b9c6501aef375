/*
 * Asks the player to accept or refuse an invitation while he can still switch presets. Show looks
 * up the dungeon rule by map and remembers the bound preset; preset events then run
 * UpdateAttribute, which compares the attack with the rule and may lock the OK button. Buttons,
 * back key and countdown end in Answer, which reverts the preset on a cancel, closes the box and
 * reports the result. Show must come first, as the other steps rely on the rule it stores.
 */
using Engine;

/// <summary>The invitation into a dungeon: it shows the attribute that the dungeon asks for, and lets the player change his preset before he answers.</summary>
public sealed class UI_BMessageBox_PartyInvite_Preset : UIPopup, IHasDeadline
{
    [Record]
    public sealed class UIProperties
    {
        public Label m_Title;
        public Label m_Contents;
        public Label m_CountDown;
        public Button m_OkBtn;
        public Button m_CancleBtn;
        public SceneObject m_Attribute;
        public Image m_AttributeIcon;
        public LocaleText m_AttributeTitle;
        public Label m_AttributeValue;
        public Label m_LimitDescription;
        public UI_PresetTab_Panel m_PresetTabPanel;
    }

    private const float CountDownPeriod = 0.1f;

    public UIProperties m_Data = new();

    private IndunRuleData? m_IndunRuleData;
    private BindPreset m_OriginBindPreset;
    private double m_CountDownEndTime;

    /// <summary>Told once, after the box has closed.</summary>
    public Action<DialogResults>? OnClosing { get; set; }

    public void Show(int mapIndex, string title, string message)
    {
        (m_Data.m_Title.Text, m_Data.m_Contents.Text, m_Data.m_CountDown.Text) = (title, message, "");
        m_IndunRuleData = IndunRuleDataTable.instance.GetItemFromPool(mapIndex);
        m_Data.m_PresetTabPanel.ShowIf(m_IndunRuleData is not null);
        UpdateAttribute();
        if (m_IndunRuleData is null)
            return;

        // Taken before the panel is filled, so this is the preset to which a cancel returns.
        m_OriginBindPreset = PresetHandler.GetBindPreset(m_IndunRuleData.PresetGroup);
        m_Data.m_PresetTabPanel.SetIndunRuleData(m_IndunRuleData);
        m_Data.m_PresetTabPanel.UpdateView();
        PresetHandler.LoadAllPresetInfo(null);
    }

    /// <param name="time">Seconds of real time, after which the box cancels itself.</param>
    public void SetAutoCountDown(float time)
    {
        // An end time rather than a count keeps late ticks from adding up, and clearing the timers
        // lets a second call replace the first countdown.
        m_CountDownEndTime = Clock.RealTime + time;
        CancelTimers();
        Every(0, CountDownPeriod, UpdateCountDown);
    }

    /// <summary>Works after the box has closed, too.</summary>
    public void RevertOriginalBindPreset()
    {
        var (group, type) = (m_OriginBindPreset.presetGroup, m_OriginBindPreset.presetType);
        // Without a rule there was nothing to remember, and an unchanged preset needs no change
        // request.
        if (m_IndunRuleData is not null && PresetHandler.GetBindPreset(group).presetType != type)
            PresetHandler.ChangeBindPreset(group, type, PresetHandler.ChangedBindPresetType.ChangeOriginalBindPreset);
    }

    public void OnClickOK() => Answer(DialogResults.Ok);

    public void OnClickCancel() => Answer(DialogResults.Cancel);

    public override bool OnDownBackButton()
    {
        OnClickCancel();
        return true;
    }

    protected override void WhenEnabled()
    {
        WhileShown.Add(PresetHandler.OnBindPresetUpdated, OnBindPresetUpdated);
        WhileShown.Add(PresetHandler.OnCachePresetStatusUpdated, _ => UpdateAttribute());
    }

    private void Answer(DialogResults result)
    {
        // Lets the first answer win, so a click and the countdown cannot both report.
        if (Closed)
            return;

        if (result == DialogResults.Cancel)
            RevertOriginalBindPreset();
        Close();
        OnClosing?.Invoke(result);
    }

    private void OnBindPresetUpdated(BindPreset preset)
    {
        if (preset.presetGroup == m_IndunRuleData?.PresetGroup)
            UpdateAttribute();
    }

    private void UpdateAttribute()
    {
        // Hidden first, so that the early return for a missing rule or attribute leaves both
        // hidden.
        m_Data.m_Attribute.Active = m_Data.m_LimitDescription.Owner.Active = false;
        if (m_IndunRuleData is not { attribute_type: not 0 } rule || AttributeInfoDataTable.instance.GetItemFromPool((int)rule.attribute_type) is not { } attribute)
            return;

        // Reads the cached values of the preset bound now, not the one bound at the start, so a
        // switch shows its effect.
        var attack = PresetHandler.GetCachedPresetStatusList(PresetHandler.GetBindPreset(rule.PresetGroup).presetType).GetAttributeAttack(rule.attribute_type);
        m_Data.m_Attribute.Active = true;
        m_Data.m_AttributeIcon.Sprite = GameResourceManager.instance.GetSpriteFromPool(attribute.IconCircle);
        m_Data.m_AttributeTitle.LocaleKey = attribute.MinAttributeDmgTextIndex;
        m_Data.m_AttributeValue.Text = StringUtil.StringThousandsSeperate(rule.attribute_min);
        m_Data.m_AttributeValue.Color = QuestManager.instance.GetRequiredStatusColor(attack, rule.attribute_min, rule.attribute_max);

        // With a minimum of 1000, an attack of 999 locks OK in a party or party raid and 1000 does
        // not; other dungeon types get just the colour. Switching to a stronger preset unlocks it
        // again.
        var isTooWeak = rule.IndunType is IndunTypes.Party or IndunTypes.PartyRaid && attack < rule.attribute_min;
        m_Data.m_LimitDescription.ShowIf(isTooWeak);
        m_Data.m_OkBtn.Interactable = !isTooWeak;
    }

    private void UpdateCountDown()
    {
        var left = m_CountDownEndTime - Clock.RealTime;
        // Checked in steps of 0.1 seconds, so the cancel can come slightly after the end time.
        if (left < 0)
            OnClickCancel();
        else
            m_Data.m_CountDown.Text = PartyTexts.CountDownText(left);
    }
}
