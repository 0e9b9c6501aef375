using Engine;

/// <summary>A character's equipment, bags and growth.</summary>
[PlainTemplate(false)]
public partial class UI_CharacterInfo : UIBase
{
    public void ClearStackGrawType() { }
}
