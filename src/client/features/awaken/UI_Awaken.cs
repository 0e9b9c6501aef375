using Engine;

/// <summary>The awakening of the selected character, and the quests that lead to it.</summary>
[PlainTemplate(false)]
public partial class UI_Awaken : UIBase
{
    public enum BoardType
    {
        Info = 0,
        Quest = 1,
    }
}
