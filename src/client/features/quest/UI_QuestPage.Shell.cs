/*
 * Takes a quest group, possibly null, or a numeric quest type to open.
 */
using Engine;

[PlainTemplate(false)]
public partial class UI_QuestPage : UIBase
{
    public void ReserveOpenQuest(QuestGroupData? questGroupData) { }

    public void ReserveOpenQuestType(int questType) { }
}
