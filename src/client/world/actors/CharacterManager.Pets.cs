public partial class CharacterManager
{
    /// <summary>Loads the pets of all others here, or takes them away.</summary>
    public void ShowPets(bool show) { }
}
