/*
 * Declares the popup for amplifying soul spheres, whose SelectTab takes no index.
 */
using Engine;

[PlainTemplate(false)]
public partial class UI_AwakenSoulAmplify : UIPopup
{
    public void SelectTab() { }
}
