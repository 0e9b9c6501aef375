/*
 * Allows an infiltration to start whatever the map index.
 */
using Engine;

[PlainTemplate(false)]
public partial class UI_Infiltration : UIBase
{
    public static bool CanStartInfiltrationWithConflictState(int refMapIndex) => true;
}
