using Engine;

/// <summary>The banner with the name of a quest that begins.</summary>
public sealed class UI_QuestStart : UIPopupTweenSeq
{
    public Label m_questGroupName;

    public override bool Instant => true;

    public Label QuestGroupNameText => m_questGroupName;
}
