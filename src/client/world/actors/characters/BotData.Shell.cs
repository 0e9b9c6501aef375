public partial class BotData
{
    public enum AppearanceTypes { Character = 0, Monster = 1 }

    public AppearanceTypes AppearanceType { get; set; }

    public string Name { get; set; } = "";

    public string AppearanceMonsterPrefab { get; set; } = "";

    public string AppearanceCharacterFace { get; set; } = "";

    public string AppearanceCharacterHair { get; set; } = "";

    public int AppearanceCharacterIndex { get; set; }

    public int AppearanceCharacterWeapon { get; set; }

    public int AppearanceCharacterTop { get; set; }

    public int AppearanceCharacterBottom { get; set; }

    public int AppearanceCharacterGloves { get; set; }

    public int AppearanceCharacterShoes { get; set; }

    public int AppearanceCharacterHelmet { get; set; }

    public int AppearanceCharacterWing { get; set; }

    public string AIController { get; set; } = "";

    public float AppearanceScale { get; set; } = 1;
}
