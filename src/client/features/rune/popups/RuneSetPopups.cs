using Engine;

/// <summary>What the runes of a relic give together, and its set.</summary>
public sealed class UI_RuneDetailInfo : UI_CharacterDetailInfoV2
{
    public SceneObject m_RuneSetPanel, m_NoRuneSet;
    public Label m_RuneSetName, m_RuneSetDescription;

    /// <param name="settedCount">How many runes of the set are on the relic.</param>
    public void SetDataSource(StatusCollection statusData, RuneSet? runeSet, int settedCount)
    {
        (m_RuneSetPanel.Active, m_NoRuneSet.Active) = (runeSet is not null, runeSet is null);
        if (runeSet is not null)
            (m_RuneSetName.Text, m_RuneSetDescription.Text) = ($"{runeSet.Name} {settedCount}/{runeSet.SetCount}", runeSet.Description);
        m_StatusLayoutGroup.Initialize(statusData, usePet: false);
    }
}

/// <summary>Explains a set of runes.</summary>
public sealed class UI_BMessageBox_RuneSet : UIPopup
{
    public Label m_TextName, m_TextCount, m_TextDescription;

    public static UI_BMessageBox_RuneSet Show(RuneSet runeSet, int settedCount)
    {
        var box = UIManager.instance.New<UI_BMessageBox_RuneSet>();
        (box.m_TextName.Text, box.m_TextCount.Text, box.m_TextDescription.Text) = (runeSet.Name, $"{settedCount}/{runeSet.SetCount}", runeSet.Description);
        return box;
    }
}
