public partial class QuestManager
{
    /// <summary>The minute of the hour in which the field was joined.</summary>
    public int _Time { get; set; }
    public QuestGroup? CurRepeatableQuest { get; private set; }

    public void CancelQuest(QuestGroup group) { }
}

/// <summary>Quests that are done one after the other.</summary>
public partial class QuestGroup;
