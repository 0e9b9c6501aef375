using Engine;

/// <summary>Tells of a won fight between players.</summary>
[PlainTemplate(false)]
public partial class UI_PlayerKill : UIBase
{
    public int Honor { get; set; }
}
