public partial class MovingController
{
    /// <summary>How the actor runs; null for one whose class says nothing about it.</summary>
    public SprintData? CurrentSprintData => m_Parent.Owner is CharacterObject character
        ? SprintDataTable.instance.GetList(character.CharacterData.CharacterTableIndex)?[0]
        : null;
}
