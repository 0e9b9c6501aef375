/*
 * Lists the account's character slots with the bonuses their levels unlock, and marks what was
 * newly reached. The window turns the characters into one data record per slot; each slot cell
 * draws itself and passes one record per step to its inner list, whose cells draw the single
 * bonuses. Both kinds of cell share a base that asks CharacterSlotEffectIndicatorInformation
 * whether their content is new, and asks again when a step is reached. The marks are cleared when
 * the window is disabled, so they last for the whole visit.
 */
using Engine;

/// <summary>The account's characters in their slots, and the bonuses that their levels give all of them.</summary>
public sealed class UI_CharacterEffect : UIPopup
{
    public UI_ScrollViewTemplate m_ScrollView;

    /// <param name="IsEnabled">A character fills the slot.</param>
    public sealed record CharacterEffectSlotData(int TableSlotIndex, bool IsEnabled, CharacterSlot CharacterSlot);

    /// <summary>The one of the realm that is played.</summary>
    public static Color ByRealm(Color tarsk, Color hollin, Color neither) => (E_REALM?)UserDataStorage.AccountInfo.Value.SelectedRealm?.Index switch
    {
        E_REALM.TARSK => tarsk,
        E_REALM.HOLLIN => hollin,
        _ => neither,
    };

    /// <summary>The hero may fight on by himself, and reach a step meanwhile.</summary>
    protected override void WhenEnabled() => WhileShown.Bind(UserDataStorage.CharacterEffectInfo, ShowSlots);

    protected override void WhenDisabled() => IndicatorManager.CharacterSlotEffectIndicatorInformation.ClearNewCharacterSlotEffect();

    private void ShowSlots(CharacterEffectInformation effects, ParameterType parameter)
    {
        var characters = effects.GetCharacterSlots();
        // The configured limit comes first, and the number of slots in the table stands in when it
        // is missing.
        var count = CommonConfigDataTable.instance.GetItemFromPool("UsePossessEffectLimit")?.IntValue ?? CharacterSlotStatusDataTable.instance.GetSlotCount();
        // No characters at all gives an empty list. With 3 characters and a count of 5, slots 1 to
        // 3 are filled, and 4 and 5 carry a default CharacterSlot. Characters beyond the count get
        // no cell.
        m_ScrollView.SetData(Enumerable.Range(0, characters.Length > 0 ? count : 0)
            .Select(i => new CharacterEffectSlotData(i + 1, i < characters.Length, characters.ElementAtOrDefault(i))));
    }
}

/// <summary>A cell of the character effects that carries a mark while it is new.</summary>
public abstract class UI_CharacterEffectCell : ScrollViewSlot
{
    public SceneObject m_NewTag;

    protected static CharacterSlotEffectIndicatorInformation News => IndicatorManager.CharacterSlotEffectIndicatorInformation;

    /// <summary>
    /// Answered from the data that the cell holds at the moment, so UpdateView must store its data
    /// before asking.
    /// </summary>
    protected abstract bool IsNew { get; }

    protected override void WhenEnabled() => WhileShown.Add(News.OnNewSlotEffect, OnNewSlotEffect);

    /// <summary>
    /// The slot that raised the event is ignored: each listening cell checks its own content again.
    /// </summary>
    private void OnNewSlotEffect(int slot) => m_NewTag.Active = IsNew;
}

/// <summary>One slot: its character, and its ladder of bonuses.</summary>
public sealed class UI_CharacterEffectSlot : UI_CharacterEffectCell
{
    /// <summary>
    /// Used for empty slots, and for filled ones when neither realm matches.
    /// </summary>
    private static readonly Color EmptyColor = new(0.5f, 0.5f, 0.5f);

    private UI_CharacterEffect.CharacterEffectSlotData? m_CharacterEffectSlotData;

    public Color m_TarskBGColor, m_TarskTextColor, m_HollinBGColor, m_HollinTextColor;
    public Label m_TitleText, m_StepText, m_LevelJobText, m_NameText;
    public Image m_BackgroundImage, m_GradeImage;
    public Image[] m_StepBarImages = [];
    public SceneObject m_NoGradeObject, m_CharacterInfoObject, m_NoCharacterObject;
    public UI_ScrollViewTemplate m_ScrollView;

    /// <param name="IsEnabled">The step is reached.</param>
    public sealed record CharacterEffectSlotStatusData(bool IsEnabled, CharacterSlotStatusData CharacterSlotStatusData);

    protected override bool IsNew => m_CharacterEffectSlotData is { } slot && News.HasNewCharacterSlotEffect(slot.TableSlotIndex);

    public override void UpdateView(object? data, bool isSelected)
    {
        // The field is assigned before the check, so IsNew below sees the new data. Null or data
        // of another type clears the field and leaves the view as it was.
        if ((m_CharacterEffectSlotData = data as UI_CharacterEffect.CharacterEffectSlotData) is not var (number, isFilled, character))
            return;

        m_NewTag.Active = IsNew;
        m_StepText.Text = $"{number}{TextEnum.CharacterEffectStep.Text()}";
        (m_CharacterInfoObject.Active, m_NoGradeObject.Active, m_NoCharacterObject.Active) = (isFilled, !isFilled, !isFilled);
        // Null while the level is below the slot's first step; the grade image is then hidden.
        var reached = CharacterSlotStatusDataTable.instance.GetData(number, character.level);
        m_GradeImage.ShowIf(reached is not null);
        if (reached is not null)
            ItemLooks.SetSprite(m_GradeImage, reached.IconName);
        if (isFilled)
        {
            var className = CharacterManager.instance.GetCharacterObjectDataByCharacterNumber((long)character.charNo)?.Name;
            (m_LevelJobText.Text, m_NameText.Text) = ($"Lv{character.level} {className}", character.charNick);
        }

        Paint(number, isFilled);
        // The table's own row instances are passed on, because the check for new steps compares
        // them by reference. The test for a reached step matches the one in GetData: a level equal
        // to the row's counts.
        m_ScrollView.SetData(CharacterSlotStatusDataTable.instance.GetDatas(number).Select(row => new CharacterEffectSlotStatusData(character.level >= row.Level, row)));
    }

    private void Paint(int number, bool isFilled)
    {
        m_BackgroundImage.Color = isFilled ? UI_CharacterEffect.ByRealm(m_TarskBGColor, m_HollinBGColor, EmptyColor) : EmptyColor with { A = 0.12f };
        m_TitleText.Color = m_StepText.Color = isFilled ? UI_CharacterEffect.ByRealm(m_TarskTextColor, m_HollinTextColor, EmptyColor) : EmptyColor;
        // Slot 3 lights the bars 0, 1 and 2 and hides the rest; an empty slot hides them all. The
        // bars take the colour set on the step text just above, so that line must come first.
        foreach (var (i, bar) in m_StepBarImages.Index())
            (bar.Color, bar.Owner.Active) = (m_StepText.Color, isFilled && i < number);
    }
}

/// <summary>One step of a slot's ladder.</summary>
public sealed class UI_CharacterEffectSlotStatus : UI_CharacterEffectCell
{
    private UI_CharacterEffectSlot.CharacterEffectSlotStatusData? m_CharacterEffectSlotStatusData;

    public Image m_BackgroundImage;
    public Color m_TarskColor, m_HollinColor;
    public StatusGroup m_EnableGroup = new(), m_DisableGroup = new();

    /// <summary>
    /// The pattern fails for null data and for steps not reached, so neither carries a mark.
    /// </summary>
    protected override bool IsNew => m_CharacterEffectSlotStatusData is (true, var row) && News.IsNewCharacterSlotEffect(row.SlotIndex, row);

    public override void UpdateView(object? data, bool isSelected)
    {
        m_BackgroundImage.Color = UI_CharacterEffect.ByRealm(m_TarskColor, m_HollinColor, Color.Clear);
        if ((m_CharacterEffectSlotStatusData = data as UI_CharacterEffectSlot.CharacterEffectSlotStatusData) is not var (isReached, row))
            return;

        // One group gets the row and the other null, which hides it, so a reused cell cannot show
        // both.
        m_EnableGroup.Show(isReached ? row : null);
        m_DisableGroup.Show(isReached ? null : row);
        m_NewTag.Active = IsNew;
    }

    /// <summary>
    /// One of the two looks of a step, reached or not; the cell fills the one that applies.
    /// </summary>
    [Record]
    public sealed class StatusGroup
    {
        public SceneObject GroupObject;
        public Image GradeImage;
        public Label LevelText, EffectText;

        public void Show(CharacterSlotStatusData? row)
        {
            GroupObject.Active = row is not null;
            if (row is null)
                return;

            // For a percent stat the value counts hundredths of a percent: 250 reads +2.5%, while
            // for others it reads +250. Dividing by 100f keeps the decimals.
            var stat = row.StatusObjectData.Data;
            ItemLooks.SetSprite(GradeImage, row.IconName);
            (LevelText.Text, EffectText.Text) = ($"Lv{row.Level}", stat.ShowPercent >= 1 ? $"{stat.Name} +{row.Value / 100f}%" : $"{stat.Name} +{row.Value}");
        }
    }
}
