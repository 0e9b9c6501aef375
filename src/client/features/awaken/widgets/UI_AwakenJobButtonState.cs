/*
 * Turns the relation between one class and the selected character into colours, marks, texts and
 * an indicator. SetCharacterIndex binds the button to its class and draws it at once; UpdateView
 * then redraws it whenever the selection or the state may have changed. A click passes the class
 * index to the listeners of OnClickAwakenJobButton.
 */
using Engine;
using static AwakenJobState;

/// <summary>A class in the tree, and what it is to the selected character.</summary>
public sealed class UI_AwakenJobButtonState : UI_ButtonState
{
    private static readonly Color LOCK_IMAGE_COLOR = Color.FromRgb(0x505050), LOCK_TEXT_COLOR = Color.FromRgb(0x828282);

    /// <summary>
    /// Null when the class has no awakening row; UpdateView then works out the state from the
    /// selected character.
    /// </summary>
    private CharacterAwakenData? m_CharAwakenData;

    public Image m_JobImage;
    public Label m_JobName, m_AlarmText, m_LockText;
    public SceneObject m_AlarmObject, m_LockObject, m_CurrentJobObject, m_SelectedMark;

    public XAction<int> OnClickAwakenJobButton { get; } = new();

    public int CharacterIndex { get; private set; }

    /// <summary>
    /// Has no field of its own: the mark's Active flag is the state.
    /// </summary>
    public bool selcted
    {
        get => m_SelectedMark.Active;
        set => m_SelectedMark.Active = value;
    }

    public static string GetAwakenJobStateText(AwakenJobState state) => state switch
    {
        CanAwakening => TextEnum.AWAKEN_SYSTEM_MSG_03.Text(),
        CurrentJob => TextEnum.AWAKEN_SYSTEM_MSG_05.Text(),
        CantAwakenNowLimmitQuest when QuestManager.instance.IsAcceptedAwakenQuestGroup() => TextEnum.AWAKEN_SYSTEM_MSG_04.Text(),
        _ => "",
    };

    public void SetCharacterIndex(int characterIndex, int currentSelectCharacterIndex)
    {
        (CharacterIndex, m_CharAwakenData) = (characterIndex, CharacterAwakenDataTable.instance.GetItemFromPool(characterIndex));
        UpdateView(currentSelectCharacterIndex);
    }

    public void UpdateView(int selectCharIndex)
    {
        selcted = selectCharIndex == CharacterIndex;
        // Without a record the picture, name and state stay as they were, but the selection mark
        // and the indicator are still updated.
        if (CharacterDataTable.instance.GetItemFromPool(CharacterIndex) is { } record)
        {
            (m_JobImage.Sprite, m_JobName.Text) = (GameResourceManager.instance.GetSpriteFromPool(record.AwakenEmlemIcon), record.Name);
            /// <summary>
            /// Without an awakening row, the class counts as CurrentJob if the selected character
            /// is of it, and otherwise as None. With no character selected the comparison is false,
            /// which also gives None.
            /// </summary>
            ShowState(m_CharAwakenData?.GetAwakenJobState()
                ?? (CharacterManager.instance.GetSelectedCharacterObjectData()?.CharacterTableIndex == CharacterIndex ? CurrentJob : None));
        }
        SetIndicatorState(IndicatorManager.AwakenIndicatorInformation.IsAttentionState(CharacterIndex, out _) ? IndicatorState.Attention : IndicatorState.No);
    }

    public void OnClickButton() => OnClickAwakenJobButton.DoEach(CharacterIndex);

    private void ShowState(AwakenJobState state)
    {
        var isOnQuest = state == CantAwakenNowLimmitQuest && QuestManager.instance.IsAcceptedAwakenQuestGroup();
        // The quest test applies to the whole pattern before it: CantAwakenNowLimmitQuest is
        // locked until the quest group is accepted, then it loses the lock and shows the alarm.
        // The >= test relies on the order of the enum, so a state placed after NeedPreAwakening1
        // counts as locked too. CantAwakenAnotherTree gets the dim colours whatever isLocked says.
        var isLocked = state is CantAwakenNowLimmitLevel or CantAwakenNowLimmitQuest or >= NeedPreAwakening1 && !isOnQuest;
        (m_JobImage.Color, m_JobName.Color) = isLocked || state == CantAwakenAnotherTree ? (LOCK_IMAGE_COLOR, LOCK_TEXT_COLOR) : (Color.White, Color.White);
        (m_LockObject.Active, m_AlarmObject.Active, m_CurrentJobObject.Active) = (isLocked, isOnQuest || state == CanAwakening, state == CurrentJob);
        m_LockText.Text = m_AlarmText.Text = GetAwakenJobStateText(state);
    }
}
