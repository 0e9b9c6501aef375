/*
 * Gives the size of the map picture, 512 by 512, which Area.Init uses to place areas, and
 * remembers an opening from a portal.
 */
using System.Numerics;
using Engine;

[PlainTemplate(false)]
public partial class UI_FieldMap_Popup : UIBase
{
    public static Vector2 MAP_IMAGE_SIZE => new(512);

    public void ClearTraceInfo() { }

    public void ClearFlagMarker() { }

    [Optional] public bool m_OpenFromPortal;

    public void SetOpenInfoFromPortal() => m_OpenFromPortal = true;
}
