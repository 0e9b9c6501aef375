using Engine;

/// <summary>Tells of an event that raises the fighters' stats in one of the battle menu's contents.</summary>
public sealed class UI_MenuArenaEventNotice : UIPopup
{
    public Label m_EventText;

    /// <summary>The places of the event's skills, with their pictures.</summary>
    public SceneObject[] m_SkillIcon = [];
    public Image[] m_SkillIconImage = [];

    /// <summary>Where the explanation belongs, and the stats that it is about.</summary>
    public SceneObject m_ToolTipTransform;
    public int[] m_StatusIndices = [];
    public E_CONTENT_TYPE m_ContentType;

    public static XAction<object, int[]> OnToolTipTransForm { get; } = new();

    /// <summary>Without a skill, until an event names some. It stays away while the player can't enter the content.</summary>
    public void UpdateEventNotice(E_CONTENT_TYPE type)
    {
        m_ContentType = type;
        Owner.Active = !UserDataStorage.ContentLimitInfo.Value.IsContentLock(type, 0, 0);
        foreach (var icon in m_SkillIcon)
            icon.Active = false;
    }

    public void OnClickShowEventBuffToolTip() => OnToolTipTransForm.DoEach(m_ToolTipTransform, m_StatusIndices);

    /// <summary>It lies over the menu, which the key leaves.</summary>
    public override bool OnDownBackButton() => false;
}
