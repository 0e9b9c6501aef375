using Engine;

/// <summary>A character's level and name: the selected one's, unless the screen around it says whose.</summary>
public sealed class UI_CharacterViewTab : UIBase
{
    public Label m_uiCharName, m_uiCharLevel;
    [Optional] public SceneObject? m_trmParent;

    /// <summary>Counts if it is set before the first frame.</summary>
    public bool m_isUpdateLock;

    public void SetLock() => m_isUpdateLock = true;

    public void UpdateView(CharacterObjectData? data) => (m_uiCharLevel.Text, m_uiCharName.Text) = data is null ? ("", "") : ($"Lv {data.Level}", data.CharacterNick);

    public void UpdateViewEnemy(CharacterObjectData? data) => UpdateView(data);

    protected override void WhenStarted()
    {
        if (!m_isUpdateLock)
            WhileAlive.Bind(CharacterManager.instance.SelectedCharacterNumber, OnSelectSlot);
    }

    private void OnSelectSlot(long characterNumber, ParameterType parameter) => UpdateView(CharacterManager.instance.GetSelectedCharacterObjectData());
}
