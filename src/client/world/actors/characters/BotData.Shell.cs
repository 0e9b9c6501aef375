public partial class BotData
{
    /// <summary>
    /// Character is 0, so a row that sets nothing counts as one.
    /// </summary>
    public enum AppearanceTypes { Character = 0, Monster = 1 }

    public AppearanceTypes AppearanceType { get; set; }

    /// <summary>
    /// Text starts empty and not null, here and below, so a blank row can be read without null
    /// tests.
    /// </summary>
    public string Name { get; set; } = "";

    public string AppearanceMonsterPrefab { get; set; } = "";

    public string AppearanceCharacterFace { get; set; } = "";

    public string AppearanceCharacterHair { get; set; } = "";

    /// <summary>
    /// The class and the worn pieces are numbers, while face and hair are given as text.
    /// </summary>
    public int AppearanceCharacterIndex { get; set; }

    public int AppearanceCharacterWeapon { get; set; }

    public int AppearanceCharacterTop { get; set; }

    public int AppearanceCharacterBottom { get; set; }

    public int AppearanceCharacterGloves { get; set; }

    public int AppearanceCharacterShoes { get; set; }

    public int AppearanceCharacterHelmet { get; set; }

    public int AppearanceCharacterWing { get; set; }

    public string AIController { get; set; } = "";

    /// <summary>
    /// Starts at 1, since a factor of 0 would shrink the body to nothing.
    /// </summary>
    public float AppearanceScale { get; set; } = 1;

    public int SkillAttack01 { get; set; }
    public int SkillAttack02 { get; set; }
    public int SkillAttack03 { get; set; }
    public int SkillAttack04 { get; set; }
    public int Skill01 { get; set; }
    public int Skill02 { get; set; }
    public int Skill03 { get; set; }
    public int Skill04 { get; set; }
    public int Skill05 { get; set; }
    public int Skill06 { get; set; }
    public int Skill07 { get; set; }
    public int Skill08 { get; set; }
    public int Skill09 { get; set; }
    public int Skill10 { get; set; }
    public int SkillSpecial01 { get; set; }
    public int SkillSpecial02 { get; set; }

    /// <summary>
    /// A plain number here; code that compares it with E_REALM has to cast.
    /// </summary>
    public int Realm { get; set; }
}
