public partial class CharacterManager : SingletonBehaviour<CharacterManager>
{
    public CharacterObjectData? GetSelectedCharacterObjectData() => null;
}
