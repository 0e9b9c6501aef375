/*
 * Shows the selected character's name, level, emblem, totals and attribute attacks, and marks the
 * collection buttons that need attention. UpdateView redraws the figures and UpdateCollectionMarks
 * the marks; most handlers bound in WhenCreated lead to one of these two for as long as the
 * component lives. WhenEnabled adds what is needed only while it is shown, and catches up on the
 * marks and the attribute attacks. The character is read afresh through Selected at each redraw,
 * so no copy of it is kept here.
 */
using Engine;

/// <summary>Name, level and totals of the selected character, with the buttons of his collections.</summary>
public sealed class UI_CharacterStatus : BComponent
{
    /// <summary>
    /// Read by OnAchieveIndicatorChanged: while it is true, a change of the achievement indicator
    /// hides the over-level button even if achievements are open.
    /// </summary>
    private bool m_CostumeMode;

    public Label m_TextName;
    public Label m_TextLevel;
    public Image m_ImageJob;
    public SceneObject m_UICharacter;

    /// <summary>One for each awakening grade from the first.</summary>
    [Optional] public UIEffectLoader[] m_AwakenEffectLoaders = [];
    public PropertyCollection_Stats m_Stats = new();

    private static CharacterObjectData? Selected => CharacterManager.instance.GetSelectedCharacterObjectData();
    private static bool HasAchievements => !IndicatorManager.AchieveIndicatorInformation.IsContentLimited;

    /// <summary>
    /// The percent sign is added after formatting, so the number isn't multiplied by 100: 1234
    /// gives "1,234", or "1,234%" for a percent status, with the separator of the current culture.
    /// </summary>
    public static string GetStatusString(StatusObjectData statusCurrent, StatusObjectData statusBase) =>
        $"{statusCurrent.Value_Total:#,##0}{(statusCurrent.Data.IsPercent ? "%" : "")}";

    public void UpdateView()
    {
        // With no selected character, or one without a record, the labels keep what they last
        // showed.
        if (Selected is not { Record: { } record } character)
            return;

        // Has to come before the totals are read below, or the labels could show figures from
        // before the change that led here.
        character.CalcStatusCurrent();
        m_Stats.m_TextBoxAttack.Text = StringUtil.StringThousandsSeperate(character.TotalAttack);
        m_Stats.m_TextBoxDefence.Text = StringUtil.StringThousandsSeperate(character.TotalDefence);
        (m_TextName.Text, m_TextLevel.Text) = (character.CharacterNick, $"LV{character.Level}");
        m_Stats.m_ImageSetEffect.Active = ItemSetDataTable.instance.GetSetItem((int)character.ItemSetInfo.SelectedSetIndex) is not null;
        m_ImageJob.Sprite = GameResourceManager.instance.GetSpriteFromPool(record.IconClassEmblem + "_Common");
        OnPresetIndexUpdated(PresetHandler.CurrentPresetType);
        // Grade_1 gives element 0 and the next grade element 1. A grade outside the array gives
        // null, which Exists() then rejects; "is var" always matches and just names the result.
        if (CharacterDataTable.instance.GetCharacterDataTree(character.CharacterTableIndex) is { } node
            && m_AwakenEffectLoaders.ElementAtOrDefault(node.Grade - AwakenGrade.Grade_1) is var effect && effect.Exists())
            effect.Play();
    }

    /// <summary>
    /// The figures come from the selected character, whichever type is passed; the parameter makes
    /// the method fit the event that WhenEnabled adds it to.
    /// </summary>
    public void OnPresetIndexUpdated(E_CHARACTER_PRESET_TYPE type) => CharacterViews.WriteAttributeAttacks(m_Stats.m_TextBoxAttributeAttack, Selected);

    public void SetCharacterStatusCostume(bool value)
    {
        m_CostumeMode = value;
        m_Stats.m_OverLevelButtonState.SetActive(HasAchievements);
        m_Stats.m_ButtonState.Owner.Active = m_UICharacter.Active = m_Stats.m_StatsList.Active = true;
        m_Stats.m_WingCollectionButtonState.SetActive(true);
    }

    public void btnSetEffect_Click()
    {
        if (!UserDataStorage.LinkToContentsInfo.Value.IsContentLocked(E_CONTENT_TYPE.SET_EFFECT))
            UIManager.instance.Open<UI_PictorialBookEffect_Popup>();
    }

    protected override void WhenCreated()
    {
        WhileAlive.BindStatus(OnStatusChanged);
        WhileAlive.Bind(UserDataStorage.ItemInventoryInfo, OnChanged);
        WhileAlive.Listen(CharacterManager.instance.SelectedCharacterNumber, OnChanged);
        WhileAlive.Bind(IndicatorTarget.Achieve, OnAchieveIndicatorChanged);
        WhileAlive.Add(CharacterManager.instance.OnCharacterSetItemChanged, OnSetItemChanged);
        WhileAlive.Add(CharacterManager.instance.OnWingCollectionChanged, UpdateCollectionMarks);
        WhileAlive.Listen(AchieveManager.instance, OnAchieveUpdated);
    }

    protected override void WhenEnabled()
    {
        // This listener isn't tied to WhileShown, so WhenDisabled has to remove it by hand. The
        // removal names the same method on the same button, which makes an equal delegate;
        // m_ButtonState must not be replaced in between.
        IndicatorManager.AddIndicatorStateChangeListener(IndicatorTarget.ItemSet, m_Stats.m_ButtonState.SetIndicatorState, callNow: true);
        UpdateCollectionMarks();
        WhileShown.Add(PresetHandler.OnCachePresetStatusUpdated, OnPresetIndexUpdated);
        // Called once by hand, since updates raised while the component was hidden didn't reach
        // it.
        OnPresetIndexUpdated(PresetHandler.CurrentPresetType);
    }

    protected override void WhenDisabled() => IndicatorManager.RemoveIndicatorStateChangeListener(IndicatorTarget.ItemSet, m_Stats.m_ButtonState.SetIndicatorState);

    private static void Mark(UI_ButtonState button, bool needsAttention) => button.SetIndicatorState(needsAttention ? IndicatorState.Attention : IndicatorState.No);

    /// <summary>
    /// Generic, so that one handler fits both the inventory and the selected number, whose values
    /// differ in type.
    /// </summary>
    private void OnChanged<T>(T value, ParameterType parameter) => UpdateView();

    private void OnStatusChanged(long characterNumber) => UpdateView();

    private void OnSetItemChanged(CharacterObjectData character) => UpdateView();

    private void OnAchieveUpdated(AchieveData? achievement) => UpdateCollectionMarks();

    private void OnAchieveIndicatorChanged(IndicatorState state) => m_Stats.m_OverLevelButtonState.SetActive(!m_CostumeMode && HasAchievements);

    private void UpdateCollectionMarks()
    {
        // Hides the over-level button while achievements are limited, and otherwise sets its mark.
        var indicators = IndicatorManager.EquipIndicatorInformation;
        if (HasAchievements)
            Mark(m_Stats.m_OverLevelButtonState, indicators.HasOverLevelReward());
        else
            m_Stats.m_OverLevelButtonState.SetActive(false);
        Mark(m_Stats.m_WingCollectionButtonState, indicators.HasWingCollectionSkillLevelUp());
        Mark(m_Stats.m_AttributeCollectionButtonState, indicators.HasAttributeCollectionLevelUp());
    }

    [Record]
    public sealed class PropertyCollection_Stats
    {
        public Label m_TextBoxAttack;
        public Label m_TextBoxDefence;
        public SceneObject m_ImageSetEffect;

        /// <summary>The button of the set effects.</summary>
        public UI_ButtonState m_ButtonState;
        public UI_ButtonState m_OverLevelButtonState;
        public UI_ButtonState m_WingCollectionButtonState;
        public UI_ButtonState m_AttributeCollectionButtonState;
        public SceneObject m_StatsList;

        /// <summary>Beast, devil, spirit, dragon.</summary>
        public Label[] m_TextBoxAttributeAttack = [];
    }
}
