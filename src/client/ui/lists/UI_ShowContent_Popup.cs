using Engine;

/// <summary>Introduces contents that have opened, one after the other, and leads to them.</summary>
public sealed class UI_ShowContent_Popup : UIPopup, INotice
{
    private static readonly Queue<(int ContentIndex, int CharacterIndex)> m_ContentIndexQueue = [];

    private ShowContentPopupData? m_ShowContentPopupData;

    public Label m_ContentName;
    public Label m_Description;
    public Image m_IconImage;
    public Image m_GradeImage;
    public Button m_OkButton;
    public Button m_MoveDirectButton;

    /// <summary>Shows the content now, or after those that are being introduced.</summary>
    /// <param name="characterIndex">The class that it is for; its players may go there from here. 0 for none.</param>
    public static void ShowContentPopup(int contentIndex, int characterIndex)
    {
        if (UIManager.instance.Get<UI_ShowContent_Popup>().Exists())
            m_ContentIndexQueue.Enqueue((contentIndex, characterIndex));
        else
            UIManager.instance.New<UI_ShowContent_Popup>().SetContentIndex(contentIndex, characterIndex);
    }

    public static void ShowContentPopup(int[] contentIndexes, int characterIndex)
    {
        foreach (var contentIndex in contentIndexes)
            m_ContentIndexQueue.Enqueue((contentIndex, characterIndex));
        if (!UIManager.instance.Get<UI_ShowContent_Popup>().Exists())
            UIManager.instance.New<UI_ShowContent_Popup>().OnDownBackButton();
    }

    public void SetContentIndex(int contentIndex, int characterIndex)
    {
        m_MoveDirectButton.Owner.Active = IsPlayedBy(characterIndex);
        if (ShowContentPopupDataTable.instance.GetItemFromPool(contentIndex) is not { } data)
            return;

        m_ShowContentPopupData = data;
        data.Show(m_ContentName, m_IconImage, m_GradeImage);
        m_Description.Text = data.Description;
    }

    /// <summary>Goes on to the next content; after the last it closes.</summary>
    public override bool OnDownBackButton()
    {
        if (!m_ContentIndexQueue.TryDequeue(out var next))
        {
            Close();
            return true;
        }

        SetContentIndex(next.ContentIndex, next.CharacterIndex);
        uiFrame.TellAnew();
        return true;
    }

    public void OnClickOKButton() => OnDownBackButton();

    public void OnClickMoveDirect()
    {
        if (m_ShowContentPopupData is null)
            return;

        m_ContentIndexQueue.Clear();
        UserDataStorage.LinkToContentsInfo.Value.Call((ContentsLinks)m_ShowContentPopupData.ContentLink, null, -1, false);
    }

    public override void OnAwake() => UserDataStorage.LinkToContentsInfo.Value.AddDeletePopupList(this);

    /// <summary>What a change of scene has cut short is not for the next character.</summary>
    protected override void WhenDestroyed()
    {
        UserDataStorage.LinkToContentsInfo.Value.RemoveDeletePopupList(this);
        m_ContentIndexQueue.Clear();
    }

    /// <summary>The player is of that class, or of one that grew out of it.</summary>
    private static bool IsPlayedBy(int characterIndex) =>
        characterIndex > 0
        && CharacterManager.instance is var characters && characters.Exists()
        && characters.GetSelectedCharacterObjectData() is { } player
        && UtilCode.IsContainCharIndexInLineUp(player.CharacterTableIndex, characterIndex);
}
