/*
 * Writes a unit's state into per-material property blocks, so the materials themselves are only
 * read. Ctor finds the renderer, attaches the view to the entity's events and shows the state that
 * is already set; after that each event handler changes its own properties. Nearly all writes go
 * through SetAll, which reads a material's block, changes one value and puts it back, so colour,
 * selection and highlights do not wipe each other out. Death is the exception, as it starts from
 * an empty block. The handlers need the renderer, so Ctor must come first, and RemoveListeners
 * undoes it.
 */
using System.Numerics;
using Engine;

namespace Game.Runtime.Features.GameFeatures.UnitSpawnFeature;

/// <summary>
/// Colours a unit's figure: squad colour and flag, selection, the flash of a hit. Materials with "_Is_Flag" draw the flag; those with
/// "_Is_Hero" keep their values when the unit dies.
/// </summary>
public sealed class UnitModelView : Component, IUnitUpdateShaderDataListener, IUnitSelectedEventListener, IUnitDeadEventListener,
    IUnitHighlightGetDamageListener, IUnitClearHighlightGetDamageListener, IUnitHighlightGetCriticalDamageListener, IUnitClearHighlightGetCriticalDamageListener
{
    /// <summary>
    /// This class reads the hero and flag marks from the materials and writes the other properties
    /// into the blocks.
    /// </summary>
    public static readonly ShaderProperty
        TextureProperty = "_MainTex",
        IconTextureProperty = "_Icon_Texture",
        HeroProperty = "_Is_Hero",
        FlagProperty = "_Is_Flag",
        SelectedProperty = "_Is_Selected",
        SelectionColorProperty = "_Selection_Color",
        EnabledProperty = "_Enabled",
        GetDamageHighlightProperty = "_Highlight_As_Damaged",
        GetCritDamageHighlightProperty = "_Highlight_As_Crit_Damaged";

    /// <summary>
    /// One scratch block serves all views. Its content is left over from the last use, so each use
    /// must first fill it with GetPropertyBlock or empty it with Clear.
    /// </summary>
    static readonly PropertyBlock PropertyBlock = new();

    /// <summary>
    /// Null until Ctor has run, which also tells Ctor and RemoveListeners whether the listeners are
    /// attached.
    /// </summary>
    Renderer? _renderer;
    bool _dataUpdated;

    public void Ctor(GameEntity entity)
    {
        // UnitView calls this at each request to update the view; a second pass would add the same
        // listeners again.
        if (_renderer != null) return;
        // Throws before any listener is added, so a failed call leaves nothing to undo.
        _renderer = GetComponent<Renderer>() ?? throw new InvalidOperationException($"{Name} has no renderer to colour");
        entity.AddUnitUpdateShaderDataListener(this);
        entity.AddUnitSelectedEventListener(this);
        entity.AddUnitDeadEventListener(this);
        entity.AddUnitHighlightGetDamageListener(this);
        entity.AddUnitClearHighlightGetDamageListener(this);
        entity.AddUnitHighlightGetCriticalDamageListener(this);
        entity.AddUnitClearHighlightGetCriticalDamageListener(this);
        // A highlight that began before the listeners were attached is picked up from the entity's
        // flags.
        ShowHighlights(entity);
        // An upgraded hero gets its flag a frame later; its colour must not flicker meanwhile.
        if (entity.hasUnitSquadColor) SetAll(SelectionColorProperty, entity.unitSquadColor.value.ToVector());
    }

    public void RemoveListeners(GameEntity entity)
    {
        // A unit can be detached before its model was ever set up, and then there is nothing to
        // remove.
        if (_renderer == null) return;
        entity.RemoveUnitUpdateShaderDataListener(this);
        entity.RemoveUnitSelectedEventListener(this);
        entity.RemoveUnitDeadEventListener(this);
        entity.RemoveUnitHighlightGetDamageListener(this);
        entity.RemoveUnitClearHighlightGetDamageListener(this);
        entity.RemoveUnitHighlightGetCriticalDamageListener(this);
        entity.RemoveUnitClearHighlightGetCriticalDamageListener(this);
    }

    /// <summary>A view takes the first colour that it is given.</summary>
    public void OnUnitUpdateShaderData(GameEntity entity, bool isFlag, Color flagColor, Texture? flagTexture, Texture? flagIconTexture)
    {
        if (_dataUpdated) return;
        _dataUpdated = true;
        for (var i = 0; i < _renderer!.Materials.Length; i++)
        {
            _renderer.GetPropertyBlock(PropertyBlock, i);
            var drawsFlag = Is(FlagProperty, i);
            // A material marked only as hero keeps its own enabled value; flag materials and
            // unmarked ones follow isFlag.
            if (drawsFlag || !Is(HeroProperty, i)) PropertyBlock.SetFloat(EnabledProperty, isFlag ? 1 : 0);
            if (drawsFlag && flagTexture != null) PropertyBlock.SetTexture(TextureProperty, flagTexture);
            if (drawsFlag && flagIconTexture != null) PropertyBlock.SetTexture(IconTextureProperty, flagIconTexture);
            PropertyBlock.SetColor(SelectionColorProperty, flagColor);
            _renderer.SetPropertyBlock(PropertyBlock, i);
        }
        SetAll(SelectedProperty, entity.isSelected);
    }

    public void OnUnitSelectedEvent(GameEntity entity, bool value) => SetAll(SelectedProperty, value && !entity.isUnitDead);

    public void OnUnitDeadEvent(GameEntity entity)
    {
        SetAll(SelectedProperty, false);
        // The block still holds what SetAll read from the last material. Without Clear those
        // values would spread to the others; with it, materials without the hero mark lose their
        // colour, texture and highlight overrides and keep only the zero.
        PropertyBlock.Clear();
        PropertyBlock.SetFloat(EnabledProperty, 0);
        for (var i = 0; i < _renderer!.Materials.Length; i++)
            if (!Is(HeroProperty, i)) _renderer.SetPropertyBlock(PropertyBlock, i);
    }

    public void OnUnitHighlightGetDamage(GameEntity entity) => SetAll(GetDamageHighlightProperty, true);

    public void OnUnitClearHighlightGetDamage(GameEntity entity) => SetAll(GetDamageHighlightProperty, false);

    public void OnUnitHighlightGetCriticalDamage(GameEntity entity) => SetAll(GetCritDamageHighlightProperty, true);

    public void OnUnitClearHighlightGetCriticalDamage(GameEntity entity) => SetAll(GetCritDamageHighlightProperty, false);

    void ShowHighlights(GameEntity entity)
    {
        SetAll(GetDamageHighlightProperty, entity.isUnitHighlightGetDamage);
        SetAll(GetCritDamageHighlightProperty, entity.isUnitHighlightGetCriticalDamage);
    }

    /// <summary>
    /// Asks the material and not its block, so the shared block stays untouched and can be in use
    /// while a loop calls this.
    /// </summary>
    bool Is(ShaderProperty mark, int material) => _renderer!.Materials[material].GetFloat(mark) > 0;

    /// <summary>
    /// On becomes (1, 0, 0, 0) and off all zeros, so switches and colours share one write path.
    /// </summary>
    void SetAll(ShaderProperty property, bool isOn) => SetAll(property, isOn ? Vector4.UnitX : Vector4.Zero);

    void SetAll(ShaderProperty property, Vector4 value)
    {
        for (var i = 0; i < _renderer!.Materials.Length; i++)
        {
            _renderer.GetPropertyBlock(PropertyBlock, i);
            PropertyBlock.SetVector(property, value);
            _renderer.SetPropertyBlock(PropertyBlock, i);
        }
    }
}
